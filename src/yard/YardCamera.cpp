#include "yard/YardCamera.h"

#include "yard/Approach.h"

using namespace engine;

void YardCamera::OnFirstFrame() {
    fieldOfView_ = lens_->fieldOfView;
    object().SetPosition(car_->object().position());
    object().SetRotation(LookRotation(car_->course()));
}

void YardCamera::OnLateFrame() {
    const float seconds = Time::Delta(Clock::game);
    // It rises only a little with a jump, which then looks like one, and does not dive after a car that falls.
    Vec3 goal = car_->object().position();
    goal.y = Lerp(car_->roadHeight(), goal.y, 0.3f);
    const float level = Approach(0.07f, seconds), upright = Approach(0.18f, seconds);
    object().SetPosition(glm::mix(object().position(), goal, Vec3(level, upright, level)));

    // Following the car's nose, which itself turns gradually, makes the swing begin softly.
    object().SetRotation(Slerp(object().rotation(), LookRotation(-car_->object().forward()), Approach(0.2f, seconds)));

    const float wanted = fieldOfView_ + (car_->isBoosting() ? boostWidening_ : 0);
    lens_->fieldOfView = Lerp(lens_->fieldOfView, wanted, Approach(0.2f, seconds));
}
