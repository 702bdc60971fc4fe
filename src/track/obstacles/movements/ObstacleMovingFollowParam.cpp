/*
 * Records the car's poses in `trail_` and moves the chaser through them one segment at a time.
 * `Step` records first, whatever the state, so the route stays whole while the chaser stands. The
 * states share one timer: in `follow` it measures the current segment, in `attack` and `wait` the
 * pause. Moods stretch or shrink time along the segments but leave the pauses alone. Events from
 * the game start berserk moods, set the return point and bring the chaser back to it.
 */
#include "track/obstacles/movements/ObstacleMovingFollowParam.h"

#include "core/numbers/MathUtil.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/events/PlimboEventType.h"
#include "scenes/animation/CTSAnimation.h"
#include "track/obstacles/Obstacle.h"
#include "track/obstacles/movements/ObstacleMovingFollow.h"

ObstacleMovingFollowParam::ObstacleMovingFollowParam(Obstacle& obstacle)
    : ObstacleMovement(obstacle),
      omt_(body.Get<ObstacleMovingFollow>()),
      lastMovingPos_(body.position()),
      lastMovingRot_(body.rotation()) {
    // Plays the ordinary clip at once if the component is already there; otherwise it does
    // nothing.
    SetMood(false, false);
}

void ObstacleMovingFollowParam::Start() {
    omt_ = body.Get<ObstacleMovingFollow>();  // the map may have added it
    // Leaves `followTransform_` empty, so `Step` returns before it could touch the missing `omt_`.
    if (!omt_) return;
    followTransform_ = FindQuarry();

    using enum PlimboEventType;
    using Self = ObstacleMovingFollowParam;
    G.ED->AddEventListener(TURN, this, &Self::OnEvent_ActionTurn);
    G.ED->AddEventListener(CHECK_POINT, this, &Self::OnEvent_ActionCheckPoint);
    G.ED->AddEventListener(BATTERY_REVIVE, this, &Self::OnEvent_Revive);
    G.ED->AddEventListener(REVIVE, this, &Self::OnEvent_Revive);
    G.ED->AddEventListener(HIT_OBSTACLE, this, &Self::OnEvent_HitObstacle);
    ChangeFollowState(FollowState::follow, 0);
}

// Every change of state drops the gathered speed to the minimum. A duration of 0 makes the next
// `Follow` treat the old segment as finished and plan a new one from where the body stands.
void ObstacleMovingFollowParam::ChangeFollowState(FollowState next, float duration) {
    state = next;
    followTimeDuration_ = duration;
    followTimeElapsed_ = 0;
    speed_ = owner.movingMinSpeed;
}

void ObstacleMovingFollowParam::Step(float seconds) {
    if (!followTransform_) return;
    Record(seconds);
    const float dist = glm::distance(body.position(), followTransform_->position());
    // Berserk is no bar here: a won draw replaces it with lazy.
    if (!isLazy && CanLazy(dist, seconds)) SetMood(false, true);

    const bool isAtCar = dist < owner.followAttackRadius;
    if (state == FollowState::follow) {
        Follow(seconds);
        if (isAtCar) ChangeFollowState(FollowState::attack, owner.followDelayAfterAttack);
    } else if (state == FollowState::wait || !isAtCar) {
        followTimeElapsed_ += seconds;
        if (followTimeElapsed_ >= followTimeDuration_) ChangeFollowState(FollowState::follow, 0);
    }
}

void ObstacleMovingFollowParam::Record(float seconds) {
    followRecordTimeElapsed_ += seconds;
    if (followRecordTimeElapsed_ < owner.followRecordTimeSpan) return;
    // Keeps the remainder, so the notes hold their average rhythm: with a span of 0.1 s, 0.12 s
    // gathered leaves 0.02 s for the next.
    followRecordTimeElapsed_ -= owner.followRecordTimeSpan;

    const Vec3 position = followTransform_->position();
    // Compared in thousandths of a unit, so a standing car adds no string of equal notes that
    // would yield segments of no length.
    const bool stands =
        !trail_->empty() && glm::round(trail_->back().position * 1000.f) == glm::round(position * 1000.f);
    if (!stands) trail_->push_back({position, followTransform_->euler().y});
}

void ObstacleMovingFollowParam::Follow(float seconds) {
    if (!trail_->empty()) {
        if (!segment_) CalcFollowParams();
        const bool hasMood = isBerserk || isLazy;
        // A time scale of 2 carries the chaser through a segment in half the time. The mood itself
        // runs out in real seconds, and only here, so it pauses while the chaser stands or has no
        // notes.
        followTimeElapsed_ += seconds * (hasMood ? omtTimeScale_ : 1);
        if (hasMood && (omtDuration_ -= seconds) <= 0) SetMood(false, false);
    }
    if (followTimeElapsed_ < followTimeDuration_) {
        const float share = followTimeElapsed_ / followTimeDuration_;
        body.SetPosition(engine::Lerp(segment_->from.position, segment_->to.position, share));
        body.SetEuler({0, engine::Lerp(segment_->from.yaw, segment_->to.yaw, share), 0});
    } else if (!trail_->empty()) {
        // The surplus time passes into the next segment, so slow frames do not cost distance.
        followTimeElapsed_ -= followTimeDuration_;
        CalcFollowParams();
        trail_->erase(trail_->begin());
    }
}

void ObstacleMovingFollowParam::CalcFollowParams() {
    Pose from{body.position(), body.euler().y}, to = trail_->front();
    // From yaw 10 to 350 the difference is 340, whose remainder is −20; the goal becomes −10 and
    // the turn covers 20 degrees, not 340.
    to.yaw = from.yaw + std::remainder(to.yaw - from.yaw, 360.f);  // the short way round
    segment_ = {from, to};
    // The gain is per segment, not per second.
    speed_ = glm::clamp(speed_ + owner.movingAcc, owner.movingMinSpeed, owner.movingMaxSpeed);
    // Height counts for little, so that the car's jumps do not hold it up.
    followTimeDuration_ = glm::length((to.position - from.position) * Vec3(1, 0.2f, 1)) / speed_;
}

bool ObstacleMovingFollowParam::CanLazy(float dist, float seconds) {
    if (!omt_->useLazy) return false;
    // Counts down only in calls that reach it, and lets the draw happen in the very frame it runs
    // out.
    if (omtCheckDelay_ > 0 && (omtCheckDelay_ -= seconds) > 0) return false;
    if (dist > omt_->lazyDistance) return false;
    if (Zelkin::MathUtil::RandomBool(omt_->lazyProb)) return true;
    // Only a lost draw brings a delay; without it the next frame would draw again and a win would
    // soon be certain.
    omtCheckDelay_ = omt_->lazyDelay;
    return false;
}

bool ObstacleMovingFollowParam::CanBerserk() {
    // With a count of 3, the first two bad turns only add up; the third resets the count and
    // draws, whether it wins or not. Bad turns during berserk are not counted, as the caller tests
    // that first.
    if (!omt_->useBerserk || ++actionFailCount_ != omt_->actionFailCount) return false;
    actionFailCount_ = 0;
    return Zelkin::MathUtil::RandomBool(omt_->berserkProb);
}

void ObstacleMovingFollowParam::SetMood(bool berserk, bool lazy) {
    if (!omt_) return;
    isBerserk = berserk;
    isLazy = lazy;
    // With neither mood the lazy values are stored too, but `Follow` ignores them then.
    omtTimeScale_ = berserk ? omt_->berserkTimeScale : omt_->lazyTimeScale;
    omtDuration_ = berserk ? omt_->berserkDuration : omt_->lazyDuration;
    if (omt_->anim) omt_->anim->Play(berserk ? "Berserk" : lazy ? "Lazy" : "Action");
}

void ObstacleMovingFollowParam::OnHitActor() {
    ChangeFollowState(FollowState::wait, owner.followDelayAfterAttack);
}

void ObstacleMovingFollowParam::OnEvent_ActionTurn(const EActionEvent& event) {
    if (event.result == ACTION_RESULT::bad && !isBerserk && CanBerserk()) SetMood(true, false);
}

void ObstacleMovingFollowParam::OnEvent_ActionCheckPoint(const EActionEvent&) {
    // A copy, so that notes added or used up after the flag leave the kept trail alone.
    trailAtFlag_ = std::make_shared<Trail>(*trail_);
    lastMovingPos_ = body.position();
    lastMovingRot_ = body.rotation();
}

void ObstacleMovingFollowParam::OnEvent_Revive(const EGameEvent&) {
    trail_->clear();
    trail_ = trailAtFlag_;
    body.SetPosition(lastMovingPos_);
    body.SetRotation(lastMovingRot_);
    // The pause gives the car a start; its new notes go on being recorded meanwhile.
    ChangeFollowState(FollowState::wait, owner.followDelayAfterRevive);
}

void ObstacleMovingFollowParam::OnEvent_HitObstacle(const EHitObstacleEvent& event) {
    if (event.hasDamage) OnHitActor();
}
