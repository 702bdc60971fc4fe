// Something on the track that the player's car can run into: a cone, a puddle, a creature, a cannon ball, a boss. It
// decides whether the car passes, stomps it, smashes it or is hit. What a hit does is in its effect records, how it
// moves in its `ObstacleMovement` and how it ends in its `ObstacleCrash`.
#pragma once

#include "engine/physics/TriggerListener.h"
#include "model/enums/Play.h"
#include "model/enums/Sounds.h"
#include "track/obstacles/ObstacleCrash.h"
#include "track/obstacles/effects/ObstacleBehaviour.h"
#include "track/obstacles/movements/ObstacleMovement.h"
#include "track/obstacles/projectiles/IProjectileParent.h"
#include "track/signs/TriggerTargets.h"

class BulletControlBase;
class CTSAnimation;
class GameModeBase;

class Obstacle : public Component,
                 public engine::TriggerListener,
                 public IStartTriggerTarget,
                 public IToggleTriggerTarget {
public:
    // What it is.

    Vec3 pos() const { return object().position(); }
    int dirIdx() const;
    bool IsMovable() const { return isMoveable; }
    /// Off while it waits for its start or recovers from a hit, and once it has crashed.
    bool isColliderEnabled() const { return coll && coll->enabled(); }
    /// Whether it costs energy or kills.
    bool hasDamageBehaviour() const;

    // Moving.

    /// Switches the collider on, and moves after `movingStartDelay`. Nothing for one that cannot move.
    void LazyStart();
    void OnSignTriggerStart() override { LazyStart(); }
    void OnSignTriggerToggle(bool) override {}
    void OnSignTriggerEnter(TYPE_OBSTACLE_SIGN signType, NpcSignBase& sign);
    /// A chaser stands for a moment.
    void OnHitActor();

    // Being hit.

    void ProcHit(CarActor& car, int damage);
    /// Switches the collider off for `autoActiveTime`.
    void StartActiveAfterSecond();
    void StopActiveAfterSecond();
    /// Back to its pool, or inactive for good.
    void DestroyAll();

    // Being spawned.

    /// A copy of the template at that pose in the world, `pooled` or new.
    static Obstacle& Spawn(Ref<Object> original, bool pooled, Vec3 position, Quat rotation, Ref<Object> parent);
    /// Right after a pool has handed it out: makes it as good as new.
    void UsePool();
    void SetProjectileParent(Ref<IProjectileParent> parent) { projectileParent_ = parent; }
    const Ref<IProjectileParent>& projectileParent() const { return projectileParent_; }
    void InitMinion();

    void InitShadow();
    void SetShadowActive(float quality);
    void SetTextureShadowsActive(bool active);

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnTriggerStay(engine::Collider& other) override;
    void OnTriggerExit(engine::Collider& other) override;

    static void Describe(auto& d);

    static inline int OBS_COUNT = 0;

    int tid = 0;  // its type and its group, for missions, logs and the cars' skills
    int gid = 0;

    // How it can be beaten
    int health = 1;          // hits until it crashes
    bool pressable = false;  // by a car that lands on it
    bool isBulletTarget = true;
    bool isFeverTarget = true;
    bool isGiantTarget = true;
    bool isShieldTarget = true;
    float autoActiveTime = 0;          // seconds for which each hit switches the collider off
    float autoDestroyAfterSecond = 0;  // 0: never

    // What a hit does, and how it looks and sounds
    std::vector<ObstacleBehaviourParams> behaviours;
    bool useCameraShake = true;
    TYPE_OBSTACLE_GFX gfxHit = TYPE_OBSTACLE_GFX::commonHit;
    Ref<CTSAnimation> hitAnimation, idleAnimation;
    std::string hitAnimationName, idleAnimationName;  // empty: the default clip
    SoundType sfxEffectStart = SoundType::None, sfxEffectHit = SoundType::None, sfxEffectPress = SoundType::None;

    // How it ends
    TYPE_OBSTACLE_CRASH crashType = TYPE_OBSTACLE_CRASH::none;
    bool destroyAfterCrash = true;
    Ref<CTSAnimation> crashAnimation;
    int blinkCount = 7;           // half-periods
    float blinkDuration = 0.12f;  // seconds of each
    float flyAwayVelocityFactor = 2;
    float gravity = 9.8f;  // also of a curved movement
    Vec3 pressScaleFactor{0.3f, 0.01f, 0.3f};
    float pressDuration = 0.7f;  // seconds

    // How it moves: blocks and seconds
    bool isMoveable = false;
    TYPE_OBSTACLE_MOVING movingType = TYPE_OBSTACLE_MOVING::sign;
    bool movingAutoStart = true;  // with the race, not by a trigger sign
    bool movingDestroyAfterHit = false;
    float movingStartDelay = 0;
    float movingStartSpeed = 0, movingAcc = 0, movingMaxSpeed = 0, movingMinSpeed = 0;
    float groundFriction = 0.91f;  // the share of `movingAcc` that counts
    float curvedForwardSpeed = 3.3f, curvedUpwardSpeed = 4.5f, curvedTimeScale = 1;
    TYPE_OBSTACLE_FOLLOW followType = TYPE_OBSTACLE_FOLLOW::actor;
    float followRecordTimeSpan = 0.2f;
    float followAttackRadius = 0.8f;
    float followDelayAfterAttack = 1;
    float followDelayAfterRevive = 3.5f;
    float targetTurnSpeed = 5;

    // From its creation on
    int uid = 0;                 // the key of its pushes and animations on the car
    Ref<engine::Collider> coll;  // its hit box
    Ref<Component> anim;         // the first clip player at or below it
    Ref<GameModeBase> ctlGame;   // none outside a play scene
    std::vector<std::unique_ptr<ObstacleBehaviour>> behaviourImpls;
    std::unique_ptr<ObstacleMovement> movement;  // none unless it moves
    bool crashed = false;                        // its crash is running; whatever moves has this from its first hit on
    bool triggerEntered = false;                 // the car is inside, and some effect goes on meanwhile

    // For the boss that it may belong to
    bool letsFlyingCarPass = false;
    Action onShot;  // after a projectile's hit

private:
    /// What a life changes, as it was at the first spawn.
    struct SerializedObstacle {
        int health = 1;
        bool movingAutoStart = true;
    };

    void Announce();
    void OfferAsTarget();
    void InitMoving();
    bool IsPlayRunning() const;
    void SetObjectId();

    void OnBulletEnter(BulletControlBase& bullet);
    void OnCarEnter(CarActor& car);
    bool IsPressedBy(CarActor& car) const;
    bool CheckCrashable(CarActor& car);
    void ProcTriggerEnter(CarActor& car);
    void ProcTriggerIgnore(CarActor& car);
    void ProcHitPress(CarActor& car);
    void RecordHit(CarActor& car) const;
    void RunEffects(void (ObstacleBehaviour::*step)(const ObstacleContact&), CarActor& car);
    bool HasEffect(TYPE_OBSTACLE_EFFECT kind) const;

    bool init_ = false;
    bool usePool_ = false;
    float autoDestroyTime_ = 0;
    ObstacleCrash crash_{*this};
    std::optional<SerializedObstacle> so_;
    Ref<IProjectileParent> projectileParent_;
    engine::RoutineHandle activeAfterSecondRoutine_;
    std::vector<Ref<Object>> shadows_, projectors_;
};

void Obstacle::Describe(auto& d) {
    d.Field("tid", &Obstacle::tid);
    d.Field("gid", &Obstacle::gid);
    d.Field("health", &Obstacle::health);
    d.Field("pressable", &Obstacle::pressable);
    d.Field("isBulletTarget", &Obstacle::isBulletTarget);
    d.Field("isFeverTarget", &Obstacle::isFeverTarget);
    d.Field("isGiantTarget", &Obstacle::isGiantTarget);
    d.Field("isShieldTarget", &Obstacle::isShieldTarget);
    d.Field("autoActiveTime", &Obstacle::autoActiveTime);
    d.Field("autoDestroyAfterSecond", &Obstacle::autoDestroyAfterSecond);

    d.Field("behaviours", &Obstacle::behaviours);
    d.Field("useCameraShake", &Obstacle::useCameraShake);
    d.Field("gfxHit", &Obstacle::gfxHit);
    d.Field("hitAnimation", &Obstacle::hitAnimation);
    d.Field("hitAnimationName", &Obstacle::hitAnimationName);
    d.Field("idleAnimation", &Obstacle::idleAnimation);
    d.Field("idleAnimationName", &Obstacle::idleAnimationName);
    d.Field("sfxEffectStart", &Obstacle::sfxEffectStart);
    d.Field("sfxEffectHit", &Obstacle::sfxEffectHit);
    d.Field("sfxEffectPress", &Obstacle::sfxEffectPress);

    d.Field("crashType", &Obstacle::crashType);
    d.Field("destroyAfterCrash", &Obstacle::destroyAfterCrash);
    d.Field("crashAnimation", &Obstacle::crashAnimation);
    d.Field("blinkCount", &Obstacle::blinkCount);
    d.Field("blinkDuration", &Obstacle::blinkDuration);
    d.Field("flyAwayVelocityFactor", &Obstacle::flyAwayVelocityFactor);
    d.Field("gravity", &Obstacle::gravity);
    d.Field("pressScaleFactor", &Obstacle::pressScaleFactor);
    d.Field("pressDuration", &Obstacle::pressDuration);

    d.Field("isMoveable", &Obstacle::isMoveable);
    d.Field("movingType", &Obstacle::movingType);
    d.Field("movingAutoStart", &Obstacle::movingAutoStart);
    d.Field("movingDestroyAfterHit", &Obstacle::movingDestroyAfterHit);
    d.Field("movingStartDelay", &Obstacle::movingStartDelay);
    d.Field("movingStartSpeed", &Obstacle::movingStartSpeed);
    d.Field("movingAcc", &Obstacle::movingAcc);
    d.Field("movingMaxSpeed", &Obstacle::movingMaxSpeed);
    d.Field("movingMinSpeed", &Obstacle::movingMinSpeed);
    d.Field("groundFriction", &Obstacle::groundFriction);
    d.Field("curvedForwardSpeed", &Obstacle::curvedForwardSpeed);
    d.Field("curvedUpwardSpeed", &Obstacle::curvedUpwardSpeed);
    d.Field("curvedTimeScale", &Obstacle::curvedTimeScale);
    d.Field("followType", &Obstacle::followType);
    d.Field("followRecordTimeSpan", &Obstacle::followRecordTimeSpan);
    d.Field("followAttackRadius", &Obstacle::followAttackRadius);
    d.Field("followDelayAfterAttack", &Obstacle::followDelayAfterAttack);
    d.Field("followDelayAfterRevive", &Obstacle::followDelayAfterRevive);
    d.Field("targetTurnSpeed", &Obstacle::targetTurnSpeed);
}
