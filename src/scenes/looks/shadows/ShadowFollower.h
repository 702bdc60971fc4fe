// Keeps a shadow with a moving target, as far below it as it was at first.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

class ShadowFollower : public Component {
public:
    void OnCreated() override {
        if (targetTransform) height_ = object().position().y - targetTransform->position().y;
    }
    void OnFrame() override {
        if (targetTransform) object().SetPosition(targetTransform->position() + engine::Up * height_);
    }

    static void Describe(auto& d) { d.Field("targetTransform", &ShadowFollower::targetTransform); }

    Ref<Object> targetTransform;

private:
    float height_ = 0;  // above the target
};
