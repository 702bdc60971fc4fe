/*
 * Runs the end of a beaten obstacle as a style of three steps: prepare once, proceed each frame,
 * restore for a pooled reuse. `RegistCrashMethods` picks the style from `crashType`, and
 * `UsePress` can replace it before `PrepareCrash`. The steps read their settings from the owner
 * and change its transform, material and flags. A finished style hands the obstacle to
 * `DestroyAll`, but one that flew away can also come back into play.
 */
#include "track/obstacles/ObstacleCrash.h"

#include "constants/Constants.h"
#include "core/numbers/EasingUtil.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/looks/MaterialColorManager.h"
#include "track/build/TrackManager.h"
#include "track/obstacles/Obstacle.h"
#include "track/signs/SignBase.h"

// In a pooled life `RestoreCrash` has to come before this, since a cleared `hasBegun_` and a new
// style lose what there is to undo. The blink count is refilled here, not in `PrepareCrash_Blink`.
void ObstacleCrash::RegistCrashMethods() {
    using C = ObstacleCrash;
    hasBegun_ = false;
    blinksLeft_ = owner_.blinkCount;
    switch (owner_.crashType) {
        case TYPE_OBSTACLE_CRASH::animation:
            style_ = {&C::PrepareCrash_Animation, &C::ProcCrash_Animation, &C::RestoreCrash_Animation};
            break;
        case TYPE_OBSTACLE_CRASH::blink:
            style_ = {&C::PrepareCrash_Blink, &C::ProcCrash_Blink, &C::RevertMaterial};
            break;
        case TYPE_OBSTACLE_CRASH::flyAway:
            style_ = {&C::PrepareCrash_FlyAway, &C::ProcCrash_FlyAway, &C::RestoreCrash_FlyAway};
            break;
        default: style_.reset();
    }
}

void ObstacleCrash::UsePress() {
    style_ = {&ObstacleCrash::PrepareCrash_Press, &ObstacleCrash::ProcCrash_Press, &ObstacleCrash::RestoreCrash_Press};
}

void ObstacleCrash::PrepareCrash(CarActor& car) {
    if (!style_) return;
    hasBegun_ = true;
    owner_.object().SetParent(nullptr);  // whatever carried it goes on alone
    (this->*style_->prepare)(car);
}

void ObstacleCrash::ProcCrash() {
    if (style_) (this->*style_->proc)();
}

void ObstacleCrash::RestoreCrash() {
    // Without a begun crash a press would overwrite the scale with the initial `scaleBeforePress_`
    // of 1.
    if (style_ && hasBegun_) (this->*style_->restore)();
}

void ObstacleCrash::RevertMaterial() {
    if (model_) MaterialColorManager::RevertMaterial(model_);
}

// By a clip

void ObstacleCrash::PrepareCrash_Animation(CarActor&) {
    if (owner_.crashAnimation) owner_.crashAnimation->Play();
}

void ObstacleCrash::ProcCrash_Animation() {
    const Ref<CTSAnimation>& last = owner_.crashAnimation ? owner_.crashAnimation : owner_.hitAnimation;
    if (owner_.destroyAfterCrash && last && !last->isPlaying()) owner_.DestroyAll();
}

void ObstacleCrash::RestoreCrash_Animation() {
    if (owner_.crashAnimation) owner_.crashAnimation->Stop(true);
}

// Blinking

void ObstacleCrash::PrepareCrash_Blink(CarActor&) {
    model_ = owner_.object().FindChild("model");
    blinkTime_ = 0;
    blinkOut_ = true;
}

void ObstacleCrash::ProcCrash_Blink() {
    blinkTime_ += Game.deltaTime();
    // Each half-period fades one way, the first one out. With 7 of 0.12 seconds the obstacle goes
    // after 0.84, at the end of a fade-out.
    if (blinkTime_ >= owner_.blinkDuration) {
        blinkTime_ -= owner_.blinkDuration;
        blinkOut_ = !blinkOut_;
        if (--blinksLeft_ <= 0) return owner_.DestroyAll();
    }
    const float done = Zelkin::EasingUtil::SineOut(blinkTime_, 0, 1, owner_.blinkDuration);
    if (model_) MaterialColorManager::SetAlpha(*model_, blinkOut_ ? 1 - done : done);
}

// Flying away

void ObstacleCrash::PrepareCrash_FlyAway(CarActor& car) {
    owner_.SetTextureShadowsActive(false);
    flyAwayDeadPos_ = owner_.ctlGame->mgrTrack->yMin();

    const MoveParam& move = *car.ctlParam->move;
    const Vec3 away = owner_.pos() - car.pos();
    const float angle = std::atan2(away.x, away.z), pace = move.speedPercent();
    // Speed 1 and factor 2 give 2 + 2.5 = 4.5; the clamp keeps the result between 2.9 and 5.5.
    flyAwayForwardSpeed_ = std::clamp(move.speed * owner_.flyAwayVelocityFactor, 0.4f, 3.f) + 2.5f;
    flyAwayDownSpeed_ = pace * 3 + 2;
    // The sign of x follows the side on which the obstacle lies. Pace 1 and angle 0 give (1, 0,
    // 1), and with x as the side axis (6, 0, 1), so it leaves mostly sideways.
    Vec3 direction{angle >= 0 ? pace : -pace, 0, pace * std::cos(angle)};
    direction[move.sideAxis()] *= 6;
    flyAwayDirection_ = engine::Normalized(direction);

    const float tumble = engine::Random::Global().Float(3, 5) * 10, tilt = engine::Random::Global().Float(1, 2.5f) * 10;
    flyAwayRotation_ = move.useX ? Vec3(tumble, 0, tilt) : Vec3(tilt, 0, tumble);
}

void ObstacleCrash::ProcCrash_FlyAway() {
    const float seconds = Game.deltaTime();
    // The weaker horizontal part is then raised by 2.6: for (6, 0, 1), z goes from 0.16 to 0.43 of
    // the forward speed.
    Vec3 velocity = flyAwayDirection_ * flyAwayForwardSpeed_;
    (std::abs(flyAwayDirection_.x) > std::abs(flyAwayDirection_.z) ? velocity.z : velocity.x) *= 2.6f;
    velocity.y = flyAwayDownSpeed_ -= owner_.gravity * seconds;

    Object& body = owner_.object();
    body.SetPosition(body.position() + velocity * seconds);
    body.SetEuler(body.euler() + flyAwayRotation_ * seconds * 4.f);
    // While it rises, the floor it has just left must not count as a landing.
    if (flyAwayDownSpeed_ >= 0) return;

    const bool landed = HasLanded();
    if (owner_.destroyAfterCrash) {
        if (landed || body.position().y < flyAwayDeadPos_) owner_.DestroyAll();
    } else if (landed) {
        // It becomes an obstacle again with one hit left, and its collider stays off for
        // `autoActiveTime`.
        owner_.health = 1;
        owner_.crashed = hasBegun_ = false;
        owner_.StartActiveAfterSecond();
    }
}

bool ObstacleCrash::HasLanded() const {
    auto hit =
        engine::Physics::Raycast({owner_.pos() + Constants::VEC_UP_0d2, -engine::Up}, 0.2f, Constants::LAYER_FLOOR());
    // If the ray meets the car or a sign first, this is no landing.
    return hit && hit->object().name != "car" && !hit->object().Get<SignBase>();
}

void ObstacleCrash::RestoreCrash_FlyAway() {
    owner_.SetTextureShadowsActive(true);
}

// Squashed

void ObstacleCrash::PrepareCrash_Press(CarActor&) {
    const Vec3 scale = scaleBeforePress_ = owner_.object().localScale(), factor = owner_.pressScaleFactor;
    // These are rates for `ProcCrash_Press`, not a target size. Scale 1 with the default factors
    // gives (0.3, 0.99, 0.3); at three times that per second, x and z reach 1.1 in about 0.11
    // seconds and y sinks to 0.3 in about 0.24.
    pressScale_ = {scale.x * factor.x, scale.y - factor.y, scale.z * factor.z};
    pressTime_ = 0;
    if (owner_.movement) owner_.movement->OnPressed();
}

void ObstacleCrash::ProcCrash_Press() {
    pressTime_ += Game.deltaTime();
    if (pressTime_ >= owner_.pressDuration) return owner_.DestroyAll();
    const Vec3 change = pressScale_ * 3.f * Game.deltaTime();
    Vec3 scale = owner_.object().localScale();
    if (scale.x < 1.1f) scale.x += change.x;
    if (scale.y > 0.3f) scale.y -= change.y;
    if (scale.z < 1.1f) scale.z += change.z;
    owner_.object().SetLocalScale(scale);
}

void ObstacleCrash::RestoreCrash_Press() {
    owner_.object().SetLocalScale(scaleBeforePress_);
}
