/*
 * Builds a tween that carries the car over one arc or two. Both forms of `InitAction` lay out the
 * sequence and end in `Fly`, which marks the flight active, sets the new heading and starts the
 * flying animation. `OnEndTween` brings back the base animation and raises `finished`. The ram
 * also starts `DoAttack`, a routine that runs beside the tween and is timed to strike when the
 * first hop ends.
 */
#include "play/car/params/TeleportParam.h"

#include "core/space/Vector3Extensions.h"
#include "engine/animation/Tweens.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ScoreManager.h"
#include "scenes/animation/CTSDeltaTimer.h"
#include "scenes/animation/CTSTween.h"
#include "track/build/TrackManager.h"
#include "track/obstacles/boss/BossControl.h"

namespace {

constexpr float HopHeight = 2;   // above the higher of its ends
constexpr float RamHop = 0.95f;  // seconds

void InsertHop(const engine::Tween& flight, Object& car, float start, float seconds, Vec3 to, float peak) {
    using engine::Tweens::MoveAxis;
    flight.Insert(start, MoveAxis(car, 0, to.x, seconds));
    flight.Insert(start, MoveAxis(car, 2, to.z, seconds));
    // The height takes two halves, easing out up to the peak and easing in down from it, so that
    // the car slows towards the top as a thrown body does.
    flight.Insert(start, MoveAxis(car, 1, peak, seconds / 2).SetEase(engine::Ease::outSine));
    flight.Insert(start + seconds / 2, MoveAxis(car, 1, to.y, seconds / 2).SetEase(engine::Ease::inSine));
}

}  // namespace

TeleportParam::TeleportParam(ParamControl& ctlParam)
    : duration(ctlParam.setting->teleportDuration), ctlParam(ctlParam) {}

void TeleportParam::InitAction(Object& car, Vec3 toPos, Vec3 toRot) {
    tween = engine::Tweens::Sequence(&car);
    InsertHop(tween, car, 0, duration, toPos, std::max(toPos.y, car.position().y) + HopHeight);
    // The rest belongs to the sequence, so `active` holds through it: with a `duration` of 1.2,
    // the end comes at 1.27 seconds.
    tween.Insert(duration, engine::Tweens::Interval(&car, postDelay));
    Fly(car, toRot);
}

void TeleportParam::InitAction(Object& car, const Object& to, BossControl& target, int damage) {
    const Vec3 top = target.top();
    const float peak = std::max(top.y, car.position().y) + HopHeight;
    const Vec3 towardsBoss = Vector3Extensions::LookRotationY(car.position(), car.euler(), top);
    // Worked out before take-off, so it starts from the boss's top, where the car will be by then,
    // and not from its present place.
    const Vec3 towardsExit = Vector3Extensions::LookRotationY(top, towardsBoss, to.position());
    // Captures `tween` by reference, so it may be called only after the new sequence is assigned
    // below.
    const auto face = [&](float start, Vec3 angles) {
        tween.Insert(start, engine::Tweens::Turn(car, engine::FromEuler(angles), RamHop / 2));
    };

    tween = engine::Tweens::Sequence(&car);
    InsertHop(tween, car, 0, RamHop, top, peak);
    face(0, towardsBoss);
    InsertHop(tween, car, RamHop, RamHop, to.position(), peak);
    face(RamHop, towardsExit);
    // The hops take 0.95 seconds each and a turn half of that: the car faces the exit's position
    // from 0.95 to 1.425, then swings to the exit's own heading by 1.9, just as it lands.
    face(RamHop * 1.5f, to.euler());

    ctlParam.ctlCar->StartRoutine(DoAttack(RamHop, &target, damage));
    Fly(car, to.euler());
}

void TeleportParam::Fly(Object& car, Vec3 toRot) {
    active = true;
    ctlParam.move->SetDirIdx(Vector3Extensions::ToDirIndex(toRot), car.position(), *ctlParam.ctlCar->bodyBounds);
    CTSTween::Add(tween, {this, &TeleportParam::OnEndTween});
    ctlParam.ctlCar->bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Fly);
}

void TeleportParam::OnEndTween(engine::Tween) {
    const CarControl& car = *ctlParam.ctlCar;
    car.bodyAnim->PlayBaseAnim();
    // The heading is the same as in `Fly`, but the position given with it there was that of the
    // take-off.
    ctlParam.move->SetDirIdx(ctlParam.move->dirIdx, car.pos(), *car.bodyBounds);
    tween = {};
    active = false;
    if (ctlParam.isActor) G.DispatchEvent(EventCreator::ActionTeleportEndEvent());
    finished = true;
}

Routine TeleportParam::DoAttack(float delay, Ref<BossControl> target, int damage) {
    co_await CTSWaitForSeconds(delay);
    const Ref<CarActor> car = ctlParam.ctlCar.As<CarActor>();
    const Ref<GameModeBase> mode = car->ctlGame;
    mode->ShakeCamera(0.25f, true);
    car->Vibrate(Zelkin::VibrationStyle::HEAVY);
    // The score grows with the damage: 3 points of damage bring three times the score of one.
    mode->mgrScore->IncrScore(Game.ScoreOf(TYPE_SCORE::bossAttack) * damage, true);
    target->OnCrash(*car, damage);
    mode->mgrTrack->ResetSignActionState();

    co_await engine::Seconds(0.2);
    mode->mgrTrack->ReplaceObs2Item(TYPE_ITEM::coin);
}
