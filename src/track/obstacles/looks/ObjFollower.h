// Keeps its object on another, which it looks for by name until there is one.
#pragma once

#include "Common.h"
#include "engine/object/Scene.h"

class ObjFollower : public Component {
public:
    void OnFrame() override {
        if (!target) {
            target = engine::Scene::Find(objFollowName);
            return;
        }
        object().SetPosition(target->position());
        if (isRotating) object().SetEuler({0, target->euler().y, 0});
    }

    static void Describe(auto& d) {
        d.Field("objFollowName", &ObjFollower::objFollowName);
        d.Field("isRotating", &ObjFollower::isRotating);
    }

    std::string objFollowName;
    bool isRotating = true;  // about the vertical only
    Ref<Object> target;
};
