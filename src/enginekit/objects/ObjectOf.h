// The parameter of a helper that works on an object, whether it is handed the object itself or one of its components.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

struct ObjectOf : Ref<Object> {
    ObjectOf(std::nullptr_t) {}
    ObjectOf(Object& object) : Ref(&object) {}
    ObjectOf(const Component& component) : Ref(&component.object()) {}
    ObjectOf(const Ref<Object>& object) : Ref(object) {}
    template <std::derived_from<Component> T>
    ObjectOf(const Ref<T>& component) : Ref(component ? &component->object() : nullptr) {}
};
