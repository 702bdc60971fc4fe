/*
 * Drives a car along a road marked by signs: each one touched gives a point and a course, and the
 * car steers for a spot ahead on that line. A frame recharges the boost, moves the car and then
 * tilts its chassis to match. A bump or a fall starts Recover, which suspends driving until the
 * car has floated back to the last sign.
 */
#include "yard/YardCar.h"

#include "engine/animation/Tweens.h"
#include "engine/audio/Sounds.h"
#include "engine/base/EventLog.h"
#include "engine/physics/Physics.h"
#include "yard/Approach.h"

using namespace engine;

namespace {

constexpr float SteeringReach = 0.32f;   // it aims at the middle of the road this far ahead, which rounds the corners
constexpr float SteepestDescent = 0.6f;  // units down for one ahead, on which the wheels still hold the road
constexpr float EarlyPress = 0.15f;      // seconds
constexpr float WheelRadius = 0.13f;

}  // namespace

void YardCar::Jump() {
    if (!isDriving_) return;
    // Both jumps are spent, so the press is kept for a moment, and Land uses it if the car touches
    // down in time.
    if (jumps_ == 2) {
        jumpKeptUntil_ = Time::Now(Clock::game) + EarlyPress;
        return;
    }
    // The speed that just reaches the height: gravity 20 and height 0.9 give 6. It replaces the
    // current speed, so a second jump lifts as much even while falling.
    upSpeed_ = std::sqrt(2 * gravity_ * jumpHeight_);
    EventLog::Note(++jumps_ == 1 ? "jump" : "double jump");
    Perform(jumps_ == 1 ? "Jump" : "Flip");
}

void YardCar::Boost() {
    if (!isDriving_ || charge_ < 1) return;
    charge_ = 0;
    boostLeft_ = boostSeconds_;
    EventLog::Note("boost");
    Perform("Boost");
}

void YardCar::Perform(const std::string& clip, float fade) {
    clips_->Stop(clip);
    clips_->CrossFade(clip, fade);
}

Vec3 YardCar::Ahead(float distance) const {
    const Vec3 here = object().position();
    // Projects the car onto the sign's line and goes on from there. With the sign at 0, the course
    // along x and the car at x 3, z 0.4, a distance of 0.32 gives x 3.32, z 0.
    const Vec3 point = sign_ + course_ * (glm::dot(here - sign_, course_) + distance);
    return {point.x, here.y, point.z};
}

void YardCar::OnCreated() {
    controller_ = object().Get<CharacterController>();
    clips_ = object().Get<ClipPlayer>();
    sign_ = object().position();
    // The car's nose points against its `forward()`, while a sign's `forward()` is the course
    // itself.
    course_ = -object().forward();
}

void YardCar::OnFrame() {
    const float seconds = Time::Delta(Clock::game);
    if (seconds == 0) return;
    boostLeft_ -= seconds;
    if (!isBoosting()) charge_ = Clamp01(charge_ + seconds / rechargeSeconds_);
    if (isDriving_) Drive(seconds);
    Pose(seconds);
}

void YardCar::OnTriggerEnter(Collider& other) {
    const Object& met = other.object();
    if (met.tag == "Finish") onFinishLine.Notify();
    if (met.tag != "Sign") return;
    sign_ = met.position();
    course_ = met.forward();
}

void YardCar::Drive(float seconds) {
    speed_ = Lerp(speed_, isBoosting() ? boostSpeed_ : cruiseSpeed_, Approach(0.25f, seconds));
    const Vec3 heading = Normalized(Ahead(SteeringReach) - object().position());
    object().SetRotation(Slerp(object().rotation(), LookRotation(-heading), Approach(0.06f, seconds)));

    // Just after a jump the car can still count as grounded; its upward speed tells that it is
    // leaving.
    const bool isRolling = isGrounded() && upSpeed_ <= 0;
    // On the road a steady push down holds the car to slopes: speed 5 gives -3. In the air, half
    // the frame's gravity gives the mean speed of the frame, so jumps are equally high at every
    // frame rate.
    const float climb = isRolling ? -SteepestDescent * speed_ : upSpeed_ - gravity_ * seconds / 2;
    upSpeed_ -= gravity_ * seconds;
    const Collisions hit = controller_->Move((heading * speed_ + Up * climb) * seconds);

    const float height = object().position().y;
    if (hit.sides && height > roadHeight_ - 0.05f) {  // lower down it is the far side of a gap, and a jump may save it
        StartRoutine(Recover(Mishap::bump));
    } else if (height < seaLevel_) {
        StartRoutine(Recover(Mishap::fall));
    } else if (hit.below && upSpeed_ <= 0) {
        roadHeight_ = height;
        // Otherwise gravity would add up while rolling, and leaving an edge would begin with a
        // plunge.
        upSpeed_ = 0;
        if (!isRolling) Land();
    }
}

void YardCar::Land() {
    // Cleared before the kept press is tried, or Jump would find both jumps spent and merely keep
    // it again.
    if (std::exchange(jumps_, 0) > 0) Perform("Land");
    if (Time::Now(Clock::game) < jumpKeptUntil_) Jump();
}

void YardCar::Pose(float seconds) {
    const bool isRolling = isDriving_ && isGrounded();
    // In the air the nose follows the vertical speed: rising at 3 lifts it 12 degrees.
    float pitch = upSpeed_ * 4;
    if (auto road = isRolling ? Physics::Raycast({object().position() + Up * 0.2f, -Up}, 0.5f) : std::nullopt) {
        // Uphill the road's normal leans against the course: a dot product of -0.5 makes a pitch
        // of 30 degrees.
        pitch = glm::degrees(std::asin(-glm::dot(road->normal, course_)));
    }
    const float roll = -28 * glm::dot(object().right(), course_);  // it leans out of a bend
    chassis_->SetLocalRotation(Slerp(chassis_->localRotation(), FromEuler({pitch, 0, roll}), Approach(0.05f, seconds)));
    // Distance over radius is the turn in radians, so 0.13 units turn a wheel by about 57 degrees.
    for (const Ref<Object>& wheel : wheels_) wheel->Rotate(-Right * glm::degrees(speed_ * seconds / WheelRadius));

    isRolling ? dust_->Play(ParticleSystem::With::nothing) : dust_->Stop(ParticleSystem::With::nothing);
    flames_->SetActive(isBoosting());
}

Routine YardCar::Recover(Mishap mishap) {
    // Comes first, so that Jump and Boost are refused and Drive cannot start a second recovery.
    isDriving_ = false;
    speed_ = upSpeed_ = boostLeft_ = 0;
    controller_->SetEnabled(false);
    EventLog::Note(mishap == Mishap::bump ? "bump" : "fall");
    onMishap.Notify(mishap);
    Perform(mishap == Mishap::bump ? "Bump" : "Fall");
    co_await Seconds(clips_->playing()->length(), Clock::game);

    Perform("Float", 0.25f);
    const float seconds = clips_->playing()->length();
    const Vec3 here = object().position();
    // Up on the spot, across to the sign, then down to 0.3 above it; the car drops the rest once
    // it drives again.
    const std::vector<Vec3> way{Vec3(here.x, sign_.y + 0.9f, here.z), sign_ + Up * 0.9f, sign_ + Up * 0.3f};
    Tweens::MoveAlong(object(), Path::Kind::catmullRom, way, seconds).SetEase(Ease::inOutSine).SetClock(Clock::game);
    co_await Seconds(seconds, Clock::game);
    co_await NextFrame();  // the tween's last step comes after the routines

    controller_->SetEnabled(true);
    // The bump test compares with this height, which must now be that of the sign's road.
    roadHeight_ = sign_.y;
    jumps_ = 0;
    isDriving_ = true;
    EventLog::Note("recovered");
}

void YardCar::PlaySound(const std::string& id) {
    Sounds::Play(id);
}

void YardCar::Emit(const std::string& particles) {
    // Needs an object of that name below the car, with a particle system on it.
    object().FindBelow(particles)->Get<ParticleSystem>()->Play();
}
