#include "enginekit/waypoints/WaypointsMover.h"

#include "engine/time/Time.h"

namespace Zelkin::Waypoints {

void WaypointsMover::Go(Ref<Path> newPath, int startWaypointIndex) {
    path = newPath;
    startWaypoint = path->waypoints.at(startWaypointIndex);
    Run();
}

void WaypointsMover::Run() {
    ++runs_;
    wait_.Stop();
    isWaiting_ = false;
    nextPartTime_ = 0;
    StartRunning();
    targetIndex_ = path->GetIndex(startWaypoint);
    object().SetPosition(path->CapturePosition(*this, targetIndex_));
    path->waypointsCount() > 1 ? ReachWaypoint() : StopRunning();
}

void WaypointsMover::Pause() {
    if (isPaused_) return;
    pauseTime_ = now();
    isPaused_ = true;
    OnPause();
}

void WaypointsMover::Resume() {
    if (!std::exchange(isPaused_, false)) return;
    pathPartStartTime_ += now() - pauseTime_;
    OnResume();
}

void WaypointsMover::SetSpeed(float speed) {
    const double stretch = std::exchange(speed_, speed) / speed;
    pathPartStartTime_ += (1 - stretch) * (now() - pathPartStartTime_);
    pathPartAllTime_ *= stretch;
}

void WaypointsMover::OnCreated() {
    startScale_ = object().localScale();
    if (path) Run();
}

// Deactivating the object has ended the wait's routine.
void WaypointsMover::OnEnabled() {
    if (isWaiting_ && !wait_.isRunning()) ReachWaypoint();
}

void WaypointsMover::Move() {
    if (!isRunning_ || isPaused_) return;
    if (Advance()) ReachWaypoint();
    Align();
    Flip();
}

double WaypointsMover::now() const {
    return isPaused_ ? pauseTime_ : engine::Time::Now();
}

bool WaypointsMover::Advance() {
    const double elapsed = now() - pathPartStartTime_;
    const bool hasLength = pathPartAllTime_ > 0;
    if (elapsed <= pathPartAllTime_) {
        PlaceAt(hasLength ? static_cast<float>(elapsed / pathPartAllTime_) : 0);
        return false;
    }
    PlaceAt(1);
    // A path on which all parts are points would hand the overrun on for ever.
    nextPartTime_ = hasLength ? elapsed - pathPartAllTime_ : 0;
    return true;
}

void WaypointsMover::PlaceAt(float progress) {
    const Vec3 point = path->GetPoint(*this, progress);
    direction = engine::Normalized(point - object().position());
    UpdatePoint(point);
}

// A mover that was switched off for long has any number of waypoints to catch up on.
void WaypointsMover::ReachWaypoint() {
    while (!path->HasDelay(targetIndex_)) {
        if (!LeaveWaypoint()) return;
    }
    StopRunning();
    isWaiting_ = true;
    wait_ = StartRoutine(WaitAtWaypoint());
}

Routine WaypointsMover::WaitAtWaypoint() {
    co_await engine::Seconds(path->GetDelay(targetIndex_));
    isWaiting_ = false;
    StartRunning();
    if (LeaveWaypoint()) ReachWaypoint();
}

bool WaypointsMover::LeaveWaypoint() {
    if (loopType == LoopType::Once && (path->isClosed ? isBackAtStart() : isAtLastWaypoint())) {
        const int run = runs_;
        Finish();
        if (run != runs_ || !isAlive()) return false;  // a listener has sent it on, or done away with it
    }
    TakeNextWaypoint();
    path->StartNextPart(*this, previousTargetIndex_, targetIndex_, isForwardDirection_);
    if (loopType == LoopType::Loop && !path->isClosed && targetIndex_ == 0) return true;  // the leap back

    pathPartAllTime_ = path->GetLength(*this, previousTargetIndex_, targetIndex_, isForwardDirection_) / speed_;
    pathPartStartTime_ = now() - std::exchange(nextPartTime_, 0);
    if (Advance()) return isRunning_;

    if (passedWaypointsCount_ == 1 && alignToDirection) {
        direction = engine::Normalized(path->GetPoint(*this, 0.01f) - object().position());
        Align();
    }
    return false;
}

void WaypointsMover::TakeNextWaypoint() {
    if (loopType == LoopType::PingPong) {
        if (isAtLastWaypoint()) isForwardDirection_ = false;
        if (isBackAtStart()) isForwardDirection_ = !isForwardDirection_;
    }
    if (loopType == LoopType::Loop && isAtLastWaypoint()) object().SetPosition(path->waypoints.front()->position());

    const int count = path->waypointsCount();
    previousTargetIndex_ = targetIndex_;
    targetIndex_ = (targetIndex_ + count + (isForwardDirection_ ? 1 : -1)) % count;
    ++passedWaypointsCount_;
}

void WaypointsMover::Finish() {
    StopRunning();
    onFinished.Notify(*this);
    if (destroyWhenFinished && isAlive()) object().Destroy();
}

void WaypointsMover::Align() {
    if (!alignToDirection || direction == Vec3(0)) return;
    const float angle = engine::Angle(engine::Right, engine::WithZ(direction, 0));
    SetRotationAngle((direction.y > 0 ? angle : -angle) + rotationOffset);
}

void WaypointsMover::Flip() {
    for (const auto& [isWanted, axis] : {std::pair(useFlipX, 0), {useFlipY, 1}}) {
        Vec3 scale = engine::WithZ(object().localScale(), 0);
        if (!isWanted || scale[axis] * direction[axis] * (startScale_[axis] < 0 ? -1.f : 1.f) >= 0) continue;
        scale[axis] = -scale[axis];
        object().SetLocalScale(scale);
    }
}

}  // namespace Zelkin::Waypoints
