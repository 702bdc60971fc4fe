// Plain widgets for the fields that a template has not laid out, so that every panel opens and can be clicked. A class
// asks for them with one line (engine/object/ComponentClass.h):
//
//     static constexpr auto MakeMissingLink = engine::MakeDefaultWidget;
#pragma once

#include "engine/base/Ref.h"

#include <string_view>
#include <typeinfo>

namespace engine {

class Object;

/// An object called `name` below `owner` that has a component of that type. What can be seen is a copy of the template
/// "UI/<class>", captioned with its name and lined up on a card. None for a class that is not the interface's and has
/// no such template.
Ref<Object> MakeDefaultWidget(Object& owner, std::string_view name, const std::type_info& type);

}  // namespace engine
