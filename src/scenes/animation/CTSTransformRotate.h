// Spins its object on the game clock.
#pragma once

#include "engine/object/Object.h"
#include "scenes/animation/CTSDeltaTimer.h"

class CTSTransformRotate : public Component {
public:
    NESTED_NAMED_ENUM(Space, self, world);

    void OnFrame() override {
        Vec3 degrees = rotation * CTSDeltaTimer::deltaTime();
        if (space == Space::self) return object().Rotate(degrees);
        object().SetRotation(glm::normalize(engine::FromEuler(degrees) * object().rotation()));
    }

    static void Describe(auto& d) {
        d.Field("rotation", &CTSTransformRotate::rotation);
        d.Field("space", &CTSTransformRotate::space);
    }

    Vec3 rotation;  // degrees a second about each axis
    Space space = Space::self;
};
