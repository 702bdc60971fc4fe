// The boss of a boss stage. It makes its entrance, then waits and attacks in turn, putting minions on the track, until
// the car's attacks have used up the health of its `Obstacle`. It keeps to the game clock.
#pragma once

#include "engine/animation/Ease.h"
#include "track/obstacles/projectiles/IProjectileParent.h"

#include <vector>

namespace engine {
class AudioSource;
}
class BrightnessChanger;
class CarActor;
class CTSAnimation;
class Obstacle;
class WhiteColorChanger;

NAMED_ENUM(BossActionState, enter, idle, ready, attack, crash);

/// Where a minion appears.
NAMED_ENUM(TypeBossAttack, pivotToTarget, pivot, target);

class BossControl : public IProjectileParent {
public:
    /// From now on its minions are copies of this template, from a pool.
    void InitPool(Ref<Object> minion);
    void StartIntro() { ChangeState(BossActionState::enter); }
    /// When the race starts.
    void LazyStart();
    void ChangeState(BossActionState next);
    /// Turns its +z, about the vertical only, towards the point.
    void RotateTo(Vec3 point);
    /// The car's attack has landed.
    void OnCrash(CarActor& car, int damage);

    int health() const;
    /// 0 to 1.
    float hp() const;
    bool IsDead() const { return health() < 1; }
    /// Where the car's attack lands.
    Vec3 top() const;

    // For the clear act.
    Vec3 GetPosForFinalClearAct() const;
    void SetBrightness(float from, float to, float duration, engine::Ease easeType, Action onEnd = {});
    void SetWhite();
    void Hide();

    void IncrSpawnCount() override { ++spawnCount; }
    void DecrSpawnCount() override { --spawnCount; }

    void OnCreated() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("MINION_BLINK_DELAY", &BossControl::MINION_BLINK_DELAY);
        d.Field("MINION_ACTIVE_DELAY", &BossControl::MINION_ACTIVE_DELAY);
        d.Field("anim", &BossControl::anim);
        d.Field("attackDelayMin", &BossControl::attackDelayMin);
        d.Field("attackDelayMax", &BossControl::attackDelayMax);
        d.Field("spawnDelayMax", &BossControl::spawnDelayMax);
        d.Field("attackCount", &BossControl::attackCount);
        d.Field("attackEffect", &BossControl::attackEffect);
        d.Field("attackType", &BossControl::attackType);
        d.Field("throwSpeed", &BossControl::throwSpeed);
        d.Field("projectile", &BossControl::projectile);
        d.Field("projectileLimit", &BossControl::projectileLimit);
        d.Field("pivot", &BossControl::pivot);
        d.Field("sfxCrash", &BossControl::sfxCrash);
        d.Field("sfxDead", &BossControl::sfxDead);
        d.Field("posForFinalClearAct", &BossControl::posForFinalClearAct);
    }

    float MINION_BLINK_DELAY = 1;  // seconds from a thrown minion's landing
    float MINION_ACTIVE_DELAY = 2;
    Ref<CTSAnimation> anim;                        // with the clips "Intro", "Ready", "Idle", "Action" and "Crash"
    float attackDelayMin = 3, attackDelayMax = 5;  // seconds between attacks
    float spawnDelayMax = 0.2f;                    // seconds into "Action"
    int attackCount = 1;                           // minions an attack; −3 is one to three
    Ref<Object> attackEffect;
    TypeBossAttack attackType = TypeBossAttack::pivot;
    float throwSpeed = 2.7f;
    Ref<Object> projectile;    // the minions' template
    int projectileLimit = 20;  // no attack while so many live
    Ref<Object> pivot;
    Ref<engine::AudioSource> sfxCrash, sfxDead;
    Ref<Object> posForFinalClearAct;

    BossActionState state = BossActionState::idle;
    bool isEntered = false;  // its entrance is over
    Ref<Obstacle> obstacle;
    float healthTotal = 0;
    std::vector<Ref<Object>> targets;
    bool usePool = false;
    int spawnCount = 0;

private:
    void Play(const char* clip, Action onEnd = {});
    void OnIntroEnd();
    void BeReady() { ChangeState(BossActionState::ready); }
    void Update_Ready();
    void Update_Attack();
    void OnShot();
    void Suffer();

    void Spawn(int index);
    Obstacle& CreateObstacle(Vec3 position, Quat rotation);
    void Throw(Obstacle& minion, Vec3 landing, Quat facing);
    Routine Wake(Ref<Obstacle> minion);

    float attackDelay_ = 0, spawnDelay_ = 0;
    bool isBeaten_ = false;  // the finale has been called for
    Ref<BrightnessChanger> brightnessChanger_;
    Ref<WhiteColorChanger> whiteColorChanger_;
};
