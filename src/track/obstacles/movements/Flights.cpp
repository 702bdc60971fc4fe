/*
 * Moves shots by writing the body's position anew in each step. The straight and curved ones read
 * the grid direction once, in `Start`, and later turns of the obstacle do not bend them. The
 * homing one aims afresh every step and stands still without a target.
 */
#include "track/obstacles/movements/Flights.h"

#include "constants/Constants.h"
#include "track/obstacles/Obstacle.h"

void ObstacleMovingStraightParam::Start() {
    dir_ = Constants::DIRECTIONS[owner.dirIdx()];
}

void ObstacleMovingStraightParam::Step(float seconds) {
    pace_.CalcSpeed(seconds);
    if (pace_.speed != 0) body.SetPosition(body.position() + dir_ * pace_.speed * seconds);
}

void ObstacleMovingCurvedParam::Start() {
    velocity_ =
        engine::WithY(Constants::DIRECTIONS[owner.dirIdx()] * owner.curvedForwardSpeed, owner.curvedUpwardSpeed);
}

void ObstacleMovingCurvedParam::Step(float seconds) {
    // Scales gravity and travel alike: at a scale of 0.5, a frame of 0.1 s counts as 0.05 s for
    // both, so the arc keeps its shape and is only flown more slowly.
    seconds *= owner.curvedTimeScale;
    velocity_.y -= owner.gravity * seconds;
    body.SetPosition(body.position() + velocity_ * seconds);
}

void ObstacleMovingTargetParam::Step(float seconds) {
    if (!targetTransform_) return;
    pace_.CalcSpeed(seconds);
    const Quat goal = RotationFacing(body.position(), targetTransform_->position());
    // The last argument is a share of the remaining turn, not an angle: speed 3 over 0.1 s closes
    // 30% of it.
    body.SetRotation(engine::Slerp(body.rotation(), goal, owner.targetTurnSpeed * seconds));
    // Backwards along `forward`, because the model's face is its −z.
    body.SetPosition(body.position() - body.forward() * pace_.speed * seconds);
}
