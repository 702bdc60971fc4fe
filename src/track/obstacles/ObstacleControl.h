// A machine on the track, such as a cannon or a press: it plays its clip in cycles, fires obstacles, or both. It hits
// no car itself.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"
#include "model/enums/Sounds.h"
#include "track/signs/TriggerTargets.h"

class CTSAnimation;

class ObstacleControl : public Component, public IStartTriggerTarget, public IToggleTriggerTarget {
public:
    /// From now on its projectiles are copies of this template, from a pool.
    void InitPool(Ref<Object> original);

    /// Nothing while it counts as started, which it still does after it has been toggled off.
    void LazyStart();
    void OnSignTriggerStart() override { LazyStart(); }
    void OnSignTriggerToggle(bool isOn) override;

    void StartAnimation();
    /// A cycle that loops goes on all the same.
    void StopAnimation() { playAni = false; }
    void StartShooting();
    void StopShooting();
    bool CanFire() const { return true; }
    void FireProjectile();

    void OnCreated() override;
    void OnEnabled() override;

    static void Describe(auto& d) {
        d.Field("PROJECTILE_COUNT", &ObstacleControl::PROJECTILE_COUNT);
        d.Field("autoStart", &ObstacleControl::autoStart);
        d.Field("loop", &ObstacleControl::loop);
        d.Field("useAnimation", &ObstacleControl::useAnimation);
        d.Field("anim", &ObstacleControl::anim);
        d.Field("aniSpeed", &ObstacleControl::aniSpeed);
        d.Field("aniDelay", &ObstacleControl::aniDelay);
        d.Field("aniDuration", &ObstacleControl::aniDuration);
        d.Field("useShooting", &ObstacleControl::useShooting);
        d.Field("projectile", &ObstacleControl::projectile);
        d.Field("pivot", &ObstacleControl::pivot);
        d.Field("shootDelay", &ObstacleControl::shootDelay);
        d.Field("shootDuration", &ObstacleControl::shootDuration);
        d.Field("particle", &ObstacleControl::particle);
        d.Field("sfxEffectStart", &ObstacleControl::sfxEffectStart);
        d.Field("sfxEffectFire", &ObstacleControl::sfxEffectFire);
    }

    int PROJECTILE_COUNT = 10;  // copies that wait in the pool
    bool autoStart = true;      // with the race, not by a trigger sign
    bool loop = true;

    bool useAnimation = false;
    Ref<CTSAnimation> anim;
    float aniSpeed = 1;
    float aniDelay = 0;     // seconds before the first cycle
    float aniDuration = 0;  // seconds of each

    bool useShooting = false;
    Ref<Object> projectile;  // a template with an `Obstacle`
    Ref<Object> pivot;
    float shootDelay = 1;     // seconds into a cycle; without animation, before the first interval
    float shootDuration = 5;  // seconds between shots, without animation
    Ref<Object> particle;     // shown at each shot

    SoundType sfxEffectStart = SoundType::None, sfxEffectFire = SoundType::None;

    bool started = false;
    bool playAni = false;
    bool shoot = false;
    bool usePool = false;

private:
    Routine Animate();
    Routine Shoot();

    engine::RoutineHandle shooting_;
};
