/*
 * Picks the movement for an obstacle and holds what the modes share: the single start, the search
 * for the car and the turning of models. The modes keep references to the obstacle and its object,
 * so they must not outlive them.
 */
#include "track/obstacles/movements/ObstacleMovement.h"

#include "play/car/CarActor.h"
#include "play/modes/GameModeBase.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/movements/Flights.h"
#include "track/obstacles/movements/ObstacleMovingFollowParam.h"
#include "track/obstacles/movements/ObstacleMovingPathParam.h"
#include "track/obstacles/movements/ObstacleMovingSignParam.h"

std::unique_ptr<ObstacleMovement> ObstacleMovement::RegistMovingMethods(Obstacle& owner) {
    using enum TYPE_OBSTACLE_MOVING;
    switch (owner.movingType) {
        case sign: return std::make_unique<ObstacleMovingSignParam>(owner);
        case path: return std::make_unique<ObstacleMovingPathParam>(owner);
        case target: return std::make_unique<ObstacleMovingTargetParam>(owner);
        case curved: return std::make_unique<ObstacleMovingCurvedParam>(owner);
        case straight: return std::make_unique<ObstacleMovingStraightParam>(owner);
        case follow: return std::make_unique<ObstacleMovingFollowParam>(owner);
    }
    return nullptr;
}

ObstacleMovement::ObstacleMovement(Obstacle& obstacle) : owner(obstacle), body(obstacle.object()) {}

void ObstacleMovement::LazyStartMoving() {
    // The flag is set before `Start` runs, so a start that gives up early is not tried again.
    if (!std::exchange(started, true)) Start();
}

Ref<Object> ObstacleMovement::FindQuarry() const {
    const bool hasCar = owner.ctlGame && owner.ctlGame->ctlCar;
    // The car is reached only after both pointers have been tested; the result is null for any
    // `followType` but `actor`.
    return hasCar && owner.followType == TYPE_OBSTACLE_FOLLOW::actor ? &owner.ctlGame->ctlCar->object() : nullptr;
}

// Copies the settings when the mode is made, so changing them on the obstacle afterwards does not
// alter a running pace.
ObstacleSpeed::ObstacleSpeed(const Obstacle& settings)
    : speed(settings.movingStartSpeed),
      acc(settings.movingAcc),
      maxSpeed(settings.movingMaxSpeed),
      groundFriction(settings.groundFriction) {}

Quat RotationFacing(Vec3 from, Vec3 to) {
    const Vec3 look = engine::ToEuler(engine::LookRotation(to - from));
    // Half a turn brings the −z face to the front and so reverses the pitch: a look of pitch 10
    // and yaw 30 becomes −10 and 210.
    return engine::FromEuler({-look.x, look.y + 180, look.z});
}
