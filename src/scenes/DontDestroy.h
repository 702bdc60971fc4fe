// Keeps its object through scene changes: a root by itself, a child of the interface's root through `UIRootManager`.
#pragma once

#include "Common.h"
#include "engine/object/Scene.h"

class DontDestroy : public Component {
public:
    void OnCreated() override { engine::Scene::KeepAcrossScenes(object()); }
};
