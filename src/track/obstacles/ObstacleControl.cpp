/*
 * Drives a track machine with two coroutines. `Animate` runs from creation on and idles until
 * `playAni` is set; it also fires the shots of a machine that has both a clip and shooting, so
 * `LazyStart` starts `Shoot` only for one without animation. `started` blocks a second start and
 * is cleared when a routine without `loop` runs out.
 */
#include "track/obstacles/ObstacleControl.h"

#include "enginekit/objects/ObjectPool.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "scenes/animation/CTSAnimation.h"
#include "track/obstacles/Obstacle.h"

void ObstacleControl::OnCreated() {
    ObjectPool::CreatePool(projectile, PROJECTILE_COUNT);
    if (useAnimation) anim->SetSpeed(aniSpeed);
    StartRoutine(Animate());
    G.DispatchEvent(EventCreator::InitObstacleControl(std::vector{sfxEffectStart, sfxEffectFire}));
}

void ObstacleControl::OnEnabled() {
    // A clip switched on beforehand counts as started, so a later `LazyStart` leaves it alone.
    if (playAni) started = true;
}

void ObstacleControl::InitPool(Ref<Object> original) {
    projectile = original;
    ObjectPool::CreatePool(projectile, PROJECTILE_COUNT);
    usePool = true;
}

void ObstacleControl::LazyStart() {
    if (started) return;
    if (useAnimation) {
        anim->SetSpeed(aniSpeed);
        StartAnimation();
    } else if (useShooting) {
        StartShooting();
    }
}

void ObstacleControl::OnSignTriggerToggle(bool isOn) {
    StopAnimation();
    StopShooting();
    if (isOn) LazyStart();
}

void ObstacleControl::StartAnimation() {
    playAni = started = true;
}

void ObstacleControl::StartShooting() {
    shoot = started = true;
    // Ends the former routine first, or two of them would fire side by side.
    shooting_.Stop();
    shooting_ = StartRoutine(Shoot());
}

void ObstacleControl::StopShooting() {
    shooting_.Stop();
    shoot = false;
}

void ObstacleControl::FireProjectile() {
    Obstacle& shot = Obstacle::Spawn(projectile, usePool, pivot->position(), pivot->rotation(), object().parent());
    shot.LazyStart();
    if (particle) particle->SetActive(true);
}

Routine ObstacleControl::Animate() {
    while (true) {
        while (!playAni) co_await engine::NextFrame();
        while (!Game.isReady()) co_await engine::NextFrame();
        if (aniDelay > 0) co_await CTSWaitForSeconds(aniDelay);
        do {
            anim->Play();
            // With `aniDuration` 3 and `shootDelay` 1 the shot comes after 1 second and the cycle
            // waits 2 more.
            const float beforeShot = useShooting ? shootDelay : 0;
            if (beforeShot > 0) co_await CTSWaitForSeconds(beforeShot);
            if (useShooting) FireProjectile();
            // A cycle without any length still takes a frame.
            if (aniDuration > beforeShot || beforeShot <= 0) co_await CTSWaitForSeconds(aniDuration - beforeShot);
        } while (loop);
        started = playAni = false;
    }
}

Routine ObstacleControl::Shoot() {
    if (shootDelay > 0) co_await CTSWaitForSeconds(shootDelay);
    do {
        // The interval comes before the shot: with the defaults the first falls at 1 + 5 = 6
        // seconds, the next at 11.
        co_await CTSWaitForSeconds(shootDuration);
        FireProjectile();
    } while (loop);
    started = shoot = false;
}
