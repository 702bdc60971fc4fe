// Short names for what panels and models do with objects. The look-ups see the object itself, not its children.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

namespace SceneObjectExtensions {

template <class T>
bool Has(const Object& go) {
    return bool(go.Get<T>());
}

template <class T>
Ref<T> Get(const Object& go) {
    return go.Get<T>();
}

template <class T>
std::vector<Ref<T>> GetAll(const Object& go) {
    return go.GetAll<T>();
}

template <class T>
Ref<T> GetOrAddComponent(Object& go) {
    return go.GetOrAdd<T>();
}

/// For the object and all below it.
inline void SetLayer(Object& go, int layer, engine::Among among = engine::Among::all) {
    go.Search(among, [layer](Object& each) {
        each.layer = layer;
        return false;
    });
}

/// These two go by the object's own flag.
inline void ToggleActive(Object& go, bool active) {
    if (go.activeSelf() != active) go.SetActive(active);
}

inline void ToggleActive(Object& go) {
    go.SetActive(!go.activeSelf());
}

}  // namespace SceneObjectExtensions

namespace ComponentExtensions {

template <class T>
Ref<T> GetOrAddComponent(const Component& component) {
    return component.object().GetOrAdd<T>();
}

}  // namespace ComponentExtensions
