/*
 * Picks the root of the scene that has just started and retires the one before it. `Init` calls
 * `FindUIRoot`, which lets `FindNewUIRoot` search, moves the marked children over and destroys the
 * old root. The result is kept in `uiRoot` and counts as the old root in the next search.
 */
#include "ui/UIRootManager.h"

#include "scenes/DontDestroy.h"

#include <algorithm>

Ref<engine::UiRoot> UIRootManager::FindUIRoot() {
    const Ref<engine::UiRoot> newRoot = FindNewUIRoot();
    // Without this a root that is to go on would be destroyed below.
    if (!uiRoot || newRoot == uiRoot) return newRoot;

    for (const Ref<Object>& child : uiRoot->object().children()) {
        if (newRoot && child->Get<DontDestroy>()) child->SetParent(&newRoot->object(), engine::Keep::localPose);
    }
    uiRoot->object().name = "Old UI Root";
    // After the loop, as whatever still hangs below the old root goes with it.
    uiRoot->object().DestroyNow();
    return newRoot;
}

// A scene that brings no root of its own goes on with the old one.
Ref<engine::UiRoot> UIRootManager::FindNewUIRoot() {
    const auto roots = engine::Scene::FindComponents<engine::UiRoot>();
    if (roots.empty()) return {};
    const auto found = std::ranges::find_if(roots, [this](const auto& root) { return root != uiRoot; });
    if (found == roots.end()) {
        Log::Error("There is no new UIRoot in cur scene");
        return uiRoot;
    }
    (*found)->object().GetOrAdd<DontDestroy>();
    return *found;
}
