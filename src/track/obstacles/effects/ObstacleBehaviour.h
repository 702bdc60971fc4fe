// One thing that an obstacle does to the car that hits it, and the record by which a template asks for it.
#pragma once

#include "Common.h"
#include "engine/animation/Clip.h"
#include "track/signs/TriggerTargets.h"

#include <memory>

class CarActor;
class Obstacle;
class ObstacleBehaviour;
class ParamControl;

NAMED_ENUM(ObstacleBehaviourType, none, animationOnce, animationStay, coinOnce, coinStay, damageValueOnce,
           damageValueStay, death, momentaryShield, particleOnce, particleStay, push, reverse, scoreOnce, scoreStay,
           speedPercentOnce, speedPercentStay, speedValueOnce, speedValueStay, stun, tweenJump, tweenSpin, tweenThrow);

/// What decides the camera's shake, the ghost's record and whether a hit counts as damage.
NAMED_ENUM(TYPE_OBSTACLE_EFFECT, none, damage, speed, death, push);

/// Which way a push must point, seen from the car, to move it.
NAMED_ENUM(TYPE_OBSTACLE_FACING, none, forward, backward, sideways, upward);

/// Each type reads a few of the fields.
struct ObstacleBehaviourParams {
    /// Null for a type that is none of the above.
    std::unique_ptr<ObstacleBehaviour> GetImpl() const;

    static void Describe(auto& d) {
        d.Field("type", &ObstacleBehaviourParams::type);
        d.Field("duration", &ObstacleBehaviourParams::duration);
        d.Field("amount", &ObstacleBehaviourParams::amount);
        d.Field("damage", &ObstacleBehaviourParams::damage);
        d.Field("prob", &ObstacleBehaviourParams::prob);
        d.Field("percent", &ObstacleBehaviourParams::percent);
        d.Field("speedMin", &ObstacleBehaviourParams::speedMin);
        d.Field("speed", &ObstacleBehaviourParams::speed);
        d.Field("facing", &ObstacleBehaviourParams::facing);
        d.Field("clamped", &ObstacleBehaviourParams::clamped);
        d.Field("downSpeed", &ObstacleBehaviourParams::downSpeed);
        d.Field("forwardSpeed", &ObstacleBehaviourParams::forwardSpeed);
        d.Field("distance", &ObstacleBehaviourParams::distance);
        d.Field("height", &ObstacleBehaviourParams::height);
        d.Field("particle", &ObstacleBehaviourParams::particle);
        d.Field("bodyAnim", &ObstacleBehaviourParams::bodyAnim);
        d.Field("modelAnim", &ObstacleBehaviourParams::modelAnim);
        d.Field("wrapMode", &ObstacleBehaviourParams::wrapMode);
    }

    ObstacleBehaviourType type{};
    float duration = 0;  // seconds that it lasts, or between the deeds of a stay effect
    int amount = 0;      // energy, points, or speed in km/h
    int damage = 0;      // energy that a death costs beforehand
    float prob = 0;      // of a coin or of points
    float percent = 0;   // of the car's speed
    float speedMin = 0;  // km/h below which it slows no car
    float speed = 0;     // of a push
    TYPE_OBSTACLE_FACING facing{};
    bool clamped = false;
    float downSpeed = 0, forwardSpeed = 0;  // of a jump
    float distance = 0, height = 0;         // of a throw
    Ref<Object> particle;
    std::string bodyAnim, modelAnim;  // clips of the car; the first is never played
    engine::Wrap wrapMode{};
};

/// Who has met.
struct ObstacleContact {
    Obstacle& obstacle;
    CarActor& car;
    ParamControl& ctlParam;
};

class ObstacleBehaviour {
public:
    ObstacleBehaviour(const ObstacleBehaviourParams& record, TYPE_TRIGGER trigger, TYPE_OBSTACLE_EFFECT effect)
        : triggerType(trigger), effectType(effect), params(record) {}
    virtual ~ObstacleBehaviour() = default;

    virtual void Init() {}
    /// For a pooled obstacle's next life.
    virtual void Reset() {}
    /// In place of the others, for a car whose skill lets it pass.
    virtual void DoIgnore(const ObstacleContact&) {}
    virtual void DoEnter(const ObstacleContact&) {}
    virtual void DoStay(const ObstacleContact&) {}
    virtual void DoExit(const ObstacleContact&) {}

    bool active = true;
    const TYPE_TRIGGER triggerType;
    const TYPE_OBSTACLE_EFFECT effectType;
    const ObstacleBehaviourParams params;

protected:
    /// Counts this frame; true once in every `duration`.
    bool CheckElapsed(float duration);

    float elapsed = 0;
};
