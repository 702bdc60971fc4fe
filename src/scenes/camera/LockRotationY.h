// Holds its object's yaw in the world, however its parent turns.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

class LockRotationY : public Component {
public:
    void OnFrame() override { object().SetEuler(engine::WithY(object().euler(), y)); }

    static void Describe(auto& d) { d.Field("y", &LockRotationY::y); }

    float y = 0;  // degrees
};
