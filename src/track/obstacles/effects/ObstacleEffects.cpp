/*
 * Carries out what obstacles do to a car. Most effects are free functions that take the record and
 * the contact and pass the work on to the car's animation, status, movement, energy or score.
 * Chances and speed changes are first scaled by the car's skills. The animation and push effects
 * at the end last while the contact does: they start on entry and are undone on exit, with the
 * obstacle's uid as the key.
 */
#include "track/obstacles/effects/ObstacleEffects.h"

#include "constants/Constants.h"
#include "core/ciphers/ConvertUtil.h"
#include "core/numbers/MathUtil.h"
#include "engine/math/Random.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/car/CarActor.h"
#include "play/car/looks/AnimationManager.h"
#include "play/car/looks/CarBounds.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "play/score/ScoreManager.h"
#include "play/stage/EffectEnvironment.h"
#include "services/device/VibrationControl.h"
#include "track/obstacles/Obstacle.h"

namespace ObstacleEffects {
namespace {

using Params = ObstacleBehaviourParams;
using ConvertUtil::ConvertSpeedH2M;

// Only for a car whose isActor is set, so hits on other cars don't shake the device.
void Rumble(const ObstacleContact& hit) {
    if (hit.ctlParam.isActor) Zelkin::VibrationControl::Vibrate(Zelkin::VibrationStyle::FAILURE);
}

/// What the car's skills make of this obstacle's effect.
float ScaleOf(const ObstacleContact& hit) {
    return hit.ctlParam.setting->GetObstacleEffectScale(hit.obstacle.gid, hit.obstacle.tid);
}

bool PaysOut(const Params& params, const ObstacleContact& hit) {
    // Skills change the chance of a coin or points, not their amount: a scale of 1.5 turns a prob
    // of 0.4 into 0.6.
    return Zelkin::MathUtil::RandomBool(ScaleOf(hit) * params.prob);
}

void TakeEnergy(const ObstacleContact& hit, int amount) {
    Rumble(hit);
    // Comes after the rumble, so an obstacle that costs nothing is still felt. A negative amount
    // can't add energy.
    if (amount <= 0) return;
    hit.ctlParam.energy->Incr(-amount);
    G.DispatchEvent(EventCreator::BatteryDamageEvent(amount, false));
}

}  // namespace

void PlayClip(const Params& params, const ObstacleContact& hit) {
    hit.car.mgrAnimation->PlayAnimation(hit.obstacle.uid, params.duration, params.modelAnim, params.wrapMode);
}

void GiveCoin(const Params& params, const ObstacleContact& hit) {
    constexpr int CoinTid = 3;
    if (PaysOut(params, hit)) hit.car.OnHit_FieldItem(CoinTid, TYPE_ITEM::coin);
}

void Damage(const Params& params, const ObstacleContact& hit) {
    TakeEnergy(hit, params.amount);
}

void Kill(const Params& params, const ObstacleContact& hit) {
    // The energy is taken, and its event sent, before the car dies.
    TakeEnergy(hit, params.damage);
    hit.car.ProcDead(TYPE_GAMEOVER::instanceDeath);
}

void Protect(const Params& params, const ObstacleContact& hit) {
    hit.ctlParam.status->SetMomentaryShield(params.duration);
}

void ShowParticle(const Params& params, const ObstacleContact&) {
    params.particle->SetActive(true);
}

void Reverse(const Params& params, const ObstacleContact& hit) {
    Rumble(hit);
    // The tween and the status get the same duration, so that the look and the effect end
    // together.
    hit.car.mgrAnimation->CreateTween_Reverse(params.duration);
    hit.ctlParam.status->SetReverse(params.duration);
}

void GiveScore(const Params& params, const ObstacleContact& hit) {
    if (PaysOut(params, hit)) hit.car.ctlGame->mgrScore->IncrScore(params.amount, false);
}

void ChangeSpeedByShare(const Params& params, const ObstacleContact& hit) {
    Rumble(hit);
    // The scale applies to the change alone, not to the speed limit below which no car is slowed.
    // Records hold km/h, hence the conversion.
    hit.ctlParam.move->IncrSpeedPercent(ScaleOf(hit) * params.percent, ConvertSpeedH2M(params.speedMin));
}

void ChangeSpeedByAmount(const Params& params, const ObstacleContact& hit) {
    Rumble(hit);
    hit.ctlParam.move->IncrSpeed(ConvertSpeedH2M(ScaleOf(hit) * static_cast<float>(params.amount)),
                                 ConvertSpeedH2M(params.speedMin));
}

void Stun(const Params& params, const ObstacleContact& hit) {
    Rumble(hit);
    hit.ctlParam.status->SetStun(params.duration);
}

void Jump(const Params& params, const ObstacleContact& hit) {
    hit.car.mgrAnimation->CreateTween_Fake(params.duration);
    hit.car.JumpCustom(params.downSpeed, params.forwardSpeed);
}

void Spin(const Params& params, const ObstacleContact& hit) {
    Rumble(hit);
    const float middle = hit.obstacle.pos()[hit.ctlParam.move->sideAxis()];
    // Leaves the car's body within half a unit of the obstacle's middle: a half width of 0.3
    // allows the slip to end up to 0.2 to either side.
    const float room = 0.5f - hit.car.bodyBounds->halfWidth;
    hit.car.mgrAnimation->CreateTween_Slip(params.duration,
                                           engine::Random::Global().Float(middle - room, middle + room));
}

void Throw(const Params& params, const ObstacleContact& hit) {
    Rumble(hit);
    // The car flies the way the obstacle faces, whatever its own direction, to a point measured
    // from the obstacle's position.
    const Vec3 way = Constants::DIRECTIONS[hit.obstacle.dirIdx()] * params.distance + engine::Up * params.height;
    hit.car.mgrAnimation->CreateTween_Outside(params.duration, hit.obstacle.pos() + way);
    // The death waits until just after the tween: a throw of 1 second kills at 1.07.
    hit.car.ProcTimedDead(TYPE_GAMEOVER::instanceDeath, params.duration + 0.07f);
}

void ObAnimationStay::DoEnter(const ObstacleContact& hit) {
    hit.car.mgrAnimation->PlayAnimation(hit.obstacle.uid, 0, params.modelAnim, params.wrapMode);
}

void ObAnimationStay::DoExit(const ObstacleContact& hit) {
    // Must name the same uid and clip as DoEnter did.
    hit.car.mgrAnimation->StopAnimation(hit.obstacle.uid, params.modelAnim);
}

// Gives the push, or zero if the obstacle's direction seen from the car isn't the one the record
// asks for. Directions are quarter turns from 0 to 3, and adding 4 keeps the remainder from being
// negative: a car at 3 and an obstacle at 0 give 1, which is sideways. A facing of none or upward
// matches no turn, so it never pushes.
Vec3 ObPush::CalcOffset(int carDirIdx, int obsDirIdx) const {
    using enum TYPE_OBSTACLE_FACING;
    constexpr TYPE_OBSTACLE_FACING ByQuarterTurns[] = {forward, sideways, backward, sideways};
    const bool fits = ByQuarterTurns[(obsDirIdx - carDirIdx + 4) % 4] == params.facing;
    return fits ? Constants::DIRECTIONS[obsDirIdx] * params.speed : Vec3(0);
}

void ObPush::DoEnter(const ObstacleContact& hit) {
    Rumble(hit);
    const Vec3 offset = CalcOffset(hit.ctlParam.move->dirIdx, hit.obstacle.dirIdx());
    // A push that doesn't fit is still entered, as a zero offset, and DoExit clears it like the
    // others.
    hit.ctlParam.effect->AddPushOffset(hit.obstacle.uid, offset, params.clamped);
}

void ObPush::DoExit(const ObstacleContact& hit) {
    hit.ctlParam.effect->ClearPushOffset(hit.obstacle.uid);
}

}  // namespace ObstacleEffects
