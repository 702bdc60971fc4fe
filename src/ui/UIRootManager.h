// Keeps a scene's interface on the screen until the next scene has started. That one then takes over the children that
// are marked `DontDestroy`, such as the loading screen, and the rest goes.
#pragma once

#include "engine/ui/UiRoot.h"
#include "enginekit/objects/SingletonMB.h"

class UIRootManager : public SingletonMB<UIRootManager> {
public:
    /// The first thing that a scene does.
    void Init() { uiRoot = FindUIRoot(); }

    Ref<engine::UiRoot> uiRoot;

private:
    Ref<engine::UiRoot> FindUIRoot();
    Ref<engine::UiRoot> FindNewUIRoot();
};
