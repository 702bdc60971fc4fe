#include "enginekit/objects/SceneObjectExtension.h"

namespace Zelkin::SceneObjectExtension {

Ref<Object> FindSceneObject(Object& go, std::string_view name) {
    Ref<Object> found = go.FindChild(name);
    if (found) return found;
    go.Search(engine::Among::active, [&](Object& each) {
        if (each.name == name) found = &each;
        return bool(found);
    });
    return found;
}

void Flush(ObjectOf go) {
    ToggleActive(go, false);
    ToggleActive(go, true);
}

}  // namespace Zelkin::SceneObjectExtension
