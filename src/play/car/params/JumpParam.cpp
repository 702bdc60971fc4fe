/*
 * Gives a car its upward and forward speed at take-off and follows the jump until it lands.
 * Gravity is not applied here: `ParamControl::CalcVelocity` takes it off `downSpeed`. A jump ends
 * only when `CheckPhase` learns that the car has left the ground and touched it again; until then
 * `count` limits how many may follow. `Sync` restores recorded speeds, but neither phase nor
 * count.
 */
#include "play/car/params/JumpParam.h"

#include "core/numbers/EasingUtil.h"
#include "core/text/Format.h"
#include "core/text/stringExtensions.h"
#include "play/car/CarControl.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/params/ParamControl.h"

void JumpParam::InitAction_Single(bool playAni) {
    TakeOff();
    count = 1;
    // `downSpeed` keeps its plain value, so the scale lifts only a second jump. It also moves the
    // speed at which the nose tilts most.
    downSpeedMax *= 1 + ctlParam.setting->jumpDownSpeedScale;
    forwardSpeed *= 1 + ctlParam.setting->jumpForwardSpeedScale;
    if (!playAni) return;
    lastAnimTime = engine::Time::Now();
    ctlParam.ctlCar->bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Jump);
}

void JumpParam::InitAction_Multi() {
    if (active()) {
        // Replaces what is left of the rise or fall, so a second jump is equally strong at every
        // moment.
        downSpeed = downSpeedMax;
    } else {
        InitAction_Single(true);
        downSpeed = ctlParam.setting->jumpSpeedMax[1];
        downSpeedMax = downSpeed * (1 + ctlParam.setting->jumpDownSpeedScale);
    }
    // From the ground this makes 2, as `InitAction_Single` has set 1: such a jump uses up two.
    ++count;

    CarBodyAnimation& body = *ctlParam.ctlCar->bodyAnim;
    if (engine::Time::Now() - lastAnimTime < 0.2) {  // the first jump's clip is still fading in
        body.Stop();
        body.PlayBaseAnim();
    }
    body.Play(TYPE_CAR_BODY_EXTRA_ANIM::Jump2);
}

void JumpParam::InitAction_Custom(float downScale, float forwardScale) {
    TakeOff();
    forwardSpeed *= forwardScale;
    downSpeedMax *= downScale;
    ctlParam.ctlCar->bodyAnim->Play(TYPE_CAR_BODY_EXTRA_ANIM::Jump);
}

void JumpParam::TakeOff() {
    const CarSetting& setting = *ctlParam.setting;
    pressTime = engine::Time::Now(engine::Clock::real);
    phase = Phase::begun;
    downSpeed = downSpeedMax = setting.jumpSpeedMax[0];

    // Above the range every jump is equally long, so that a gap is as wide for a fast car as for a slow one.
    const auto [slow, fast] = setting.jumpForwardSpeedRange;
    const auto [divisorWhenFast, divisorWhenSlow] = setting.jumpDownSpeedRange;
    forwardSpeed = std::min(ctlParam.move->speed, fast);
    if (forwardSpeed <= slow) return;
    // With a range of 4 to 8 and divisors 2 and 1, speed 6 is divided by 1.5 and gives 4. The
    // return above also keeps a range with equal ends from dividing by 0.
    forwardSpeed /= engine::Lerp(divisorWhenFast, divisorWhenSlow, (fast - forwardSpeed) / (fast - slow));
}

void JumpParam::Fall() {
    downSpeed = -3 * ctlParam.setting->jumpSpeedMax[1];
}

void JumpParam::CheckPhase(bool isGrounded) {
    if (!isGrounded) {
        // Contact counts as a landing only after the car has left the ground, or the take-off
        // itself could end the jump.
        if (phase == Phase::begun) phase = Phase::airborne;
    } else if (phase == Phase::airborne) {
        ctlParam.ctlCar->bodyAnim->PlayBaseAnim();
        count = 0;
        phase = Phase::grounded;
    } else if (phase == Phase::grounded) {
        downSpeed = 0;
    }
}

void JumpParam::ApplyRotation(Object& car) const {
    const float slope = ctlParam.slope->angle();
    const float most = slope != 0 ? SLOPE_ANGLE_MAX : GROUND_ANGLE_MAX;
    // Kept within one period: in a long fall the speed would run off the sine's table, and the car become NaN.
    const float wrapped = downSpeedMax != 0 ? std::fmod(downSpeed, 4 * downSpeedMax) : 0;
    // Rising at `downSpeedMax` gives the full tilt, and the top of the jump none.
    const float tilt = wrapped != 0 ? Zelkin::EasingUtil::SineOut(wrapped, 0, most, downSpeedMax) : 0;
    const TurnParam& turn = *ctlParam.turn;
    const float yaw = turn.active ? engine::ToEuler(turn.swing.rotationApply).y : car.euler().y;
    car.SetEuler({slope + tilt, yaw, 0});
}

void JumpParam::Reset() {
    phase = Phase::grounded;
    forwardSpeed = downSpeed = downSpeedMax = 0;
    count = 0;
    ctlParam.ctlCar->bodyAnim->PlayBaseAnim();
}

bool JumpParam::available() const {
    return count < ctlParam.setting->jumpCountMax;
}

std::string JumpParam::ToSyncParam() const {
    return Format("{0},{1},{2}", forwardSpeed, downSpeed, downSpeedMax);
}

void JumpParam::Sync(const std::string& text) {
    const std::vector<float> values = stringExtensions::ToFloatArray(text);
    // The order is that of `ToSyncParam`; with fewer than three values `at` throws.
    Sync(GhostHistory::JumpParamP{values.at(0), values.at(1), values.at(2)});
}

void JumpParam::Sync(const GhostHistory::JumpParamP& recorded) {
    forwardSpeed = recorded.forwardSpeed;
    downSpeed = recorded.downSpeed;
    downSpeedMax = recorded.downSpeedMax;
}
