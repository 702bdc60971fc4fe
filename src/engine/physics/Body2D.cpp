/*
 * Turns frame time into whole steps and carries the remainder over.
 */
#include "engine/physics/Body2D.h"

#include "engine/object/Object.h"
#include "engine/time/Time.h"

namespace engine {

void Body2D::Sleep() {
    isSleeping_ = true;
    velocity = Vec2(0);
    angularVelocity = 0;
}

void Body2D::OnFrame() {
    // With nothing owed before, a frame of 0.05 s gives two steps and leaves about 0.01 s.
    for (secondsOwed_ += Time::Delta(); secondsOwed_ >= Step; secondsOwed_ -= Step) {
        beforeStep.Notify();
        if (isSleeping_) continue;
        object().SetPosition(object().position() + Vec3(velocity * Step, 0));
        object().Rotate({0, 0, angularVelocity * Step});
    }
}

}  // namespace engine
