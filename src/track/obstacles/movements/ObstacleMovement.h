// How an obstacle moves: the base of the six modes. Each is made anew for every life of its obstacle, from that
// obstacle's settings.
#pragma once

#include "Common.h"

#include <memory>

class NpcSignBase;
class Obstacle;

NAMED_ENUM(TYPE_OBSTACLE_MOVING, sign = 1, path, target, curved, straight, follow);
NAMED_ENUM(TYPE_OBSTACLE_FOLLOW, none, actor);
NAMED_ENUM(TYPE_OBSTACLE_SIGN, turnLeft = 1, turnRight, turnBack, turnCross, jump1, jump2, jump3, jumpTo, jumpToRand,
           pause);

class ObstacleMovement : public engine::Tracked {
public:
    /// The mode of the obstacle's `movingType`; null for an unknown one.
    static std::unique_ptr<ObstacleMovement> RegistMovingMethods(Obstacle& owner);

    explicit ObstacleMovement(Obstacle& obstacle);
    virtual ~ObstacleMovement() = default;

    /// Only the first call counts.
    void LazyStartMoving();
    /// Nothing before the start.
    void UpdateMoving(float seconds) {
        if (started) Step(seconds);
    }

    virtual void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN, NpcSignBase&) {}
    /// The obstacle has taken a hit.
    virtual void OnHit() {}
    virtual void OnPressed() {}
    /// It has reached a car that it could not harm.
    virtual void OnHitActor() {}

    bool started = false;

protected:
    virtual void Start() = 0;
    virtual void Step(float seconds) = 0;
    /// The player's car, when the obstacle's `followType` asks for it and there is one.
    Ref<Object> FindQuarry() const;

    Obstacle& owner;
    Object& body;
};

/// The speed of a mode that gathers it.
struct ObstacleSpeed {
    explicit ObstacleSpeed(const Obstacle& settings);
    void CalcSpeed(float seconds) { speed = std::min(speed + acc * groundFriction * seconds, maxSpeed); }

    float speed, acc, maxSpeed, groundFriction;
};

/// The rotation with which a model, whose face is its −z, looks from one point at another.
Quat RotationFacing(Vec3 from, Vec3 to);
