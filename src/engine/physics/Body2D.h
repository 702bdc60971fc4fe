// Moves its object across x and y and turns it about z, at the speeds that it is given. It has no weight and meets
// nothing. Its steps all have the same length, so a frame may hold several or none.
#pragma once

#include "engine/math/Math.h"
#include "engine/object/Component.h"

namespace engine {

class Body2D : public Component {
public:
    static constexpr float Step = 0.02f;  // seconds of engine time

    /// It stands still from now on, and forgets its speeds.
    void Sleep();
    void WakeUp() { isSleeping_ = false; }

    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("velocity", &Body2D::velocity);
        d.Field("angularVelocity", &Body2D::angularVelocity);
    }

    Vec2 velocity{0};           // units a second
    float angularVelocity = 0;  // degrees a second
    Listeners<> beforeStep;     // also while it sleeps

private:
    bool isSleeping_ = false;
    float secondsOwed_ = 0;
};

}  // namespace engine
