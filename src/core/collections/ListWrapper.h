// A list as a record of its own, for templates and settings: `{items: [1, 2, 3]}`.
#pragma once

#include "engine/math/Math.h"

#include <optional>
#include <string>
#include <vector>

namespace Zelkin {

template <class T>
struct ListWrapper {
    static void Describe(auto& d) { d.Field("items", &ListWrapper::items); }

    std::optional<std::vector<T>> items;  // absent until content fills it
};

/// Begins with an empty list instead.
template <class T>
struct TypedList : ListWrapper<T> {
    TypedList() { this->items.emplace(); }
};

using IntList = TypedList<int>;
using FloatList = TypedList<float>;
using StringList = TypedList<std::string>;
using Vector2List = TypedList<engine::Vec2>;
using Vector3List = TypedList<engine::Vec3>;

}  // namespace Zelkin
