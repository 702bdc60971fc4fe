// The library's short ways with objects, reached through the object or through one of its components. Unlike the
// game's (core/space/SceneObjectExtensions.h), `GetAll` and `GetFirst` go on into the active objects below.
#pragma once

#include "core/space/SceneObjectExtensions.h"
#include "enginekit/objects/ObjectOf.h"

namespace Zelkin {
namespace ComponentExtension {

template <class T>
bool Has(ObjectOf x) {
    return bool(x->Get<T>());
}

template <class T>
Ref<T> Get(ObjectOf x) {
    return x->Get<T>();
}

template <class T>
Ref<T> GetOrAddComponent(ObjectOf x) {
    return x->GetOrAdd<T>();
}

/// The object's own count even when it is inactive.
template <class T>
std::vector<Ref<T>> GetAll(ObjectOf x) {
    return x->activeInHierarchy() ? x->GetAllBelow<T>() : x->GetAll<T>();
}

template <class T>
std::vector<Ref<T>> GetAll(ObjectOf x, std::predicate<T&> auto predicate) {
    std::vector<Ref<T>> all = GetAll<T>(x);
    std::erase_if(all, [&](const Ref<T>& each) { return !predicate(*each); });
    return all;
}

template <class T>
Ref<T> GetFirst(ObjectOf x) {
    return x->activeInHierarchy() ? x->GetBelow<T>() : x->Get<T>();
}

template <class T>
Ref<T> GetFirst(ObjectOf x, std::predicate<T&> auto predicate) {
    if (Ref<T> own = x->Get<T>(); own && predicate(*own)) return own;
    for (const Ref<T>& each : x->GetAllBelow<T>()) {
        if (predicate(*each)) return each;
    }
    return {};
}

/// Begins with the object itself.
template <class T>
Ref<T> GetComponentInParent(ObjectOf x, bool includeInactive) {
    return x->GetAbove<T>(includeInactive ? engine::Among::all : engine::Among::active);
}

}  // namespace ComponentExtension

namespace internal {

/// Whether `ToggleItems` shows the item at that position.
constexpr bool ShowsItem(int position, int index, bool onlyOne, bool reversed) {
    return (onlyOne ? position == index : position <= index) != reversed;
}

}  // namespace internal

namespace SceneObjectExtension {

using namespace ComponentExtension;

/// "UI/Panel/Button".
inline std::string GetFullName(const Object& go) {
    return go.path();
}
/// A child by name or path, or else the first active object of that name at any depth.
Ref<Object> FindSceneObject(Object& go, std::string_view name);
/// Inactive parts keep theirs.
inline void SetLayer(Object& go, int layer) {
    SceneObjectExtensions::SetLayer(go, layer, engine::Among::active);
}

// These go by the object's own flag.
inline void ToggleActive(ObjectOf go, bool active) {
    SceneObjectExtensions::ToggleActive(*go, active);
}
inline void ToggleActive(ObjectOf go) {
    SceneObjectExtensions::ToggleActive(*go);
}
/// Off and on again, so that its components start over.
void Flush(ObjectOf go);

/// Shows the items up to `index`, or only that one, and hides the others; `reversed` swaps the two.
void ToggleItems(const auto& items, int index, bool onlyOne = false, bool reversed = false) {
    for (int i = 0; const auto& item : items) ToggleActive(item, internal::ShowsItem(i++, index, onlyOne, reversed));
}

}  // namespace SceneObjectExtension

namespace BehaviourExtension = SceneObjectExtension;

}  // namespace Zelkin
