#include "enginekit/waypoints/WaypointsMover.h"

#include "engine/time/Time.h"

namespace Zelkin::Waypoints {

void WaypointsMover::Go(Ref<Path> newPath, int startWaypointIndex) {
    path = newPath;
    startWaypoint = path->waypoints.at(startWaypointIndex);
    Run();
}

void WaypointsMover::Run() {
    wait_.Stop();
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

void WaypointsMover::Move() {
    if (!isRunning_ || isPaused_) return;
    Advance();
    Align();
    Flip();
}

double WaypointsMover::now() const {
    return isPaused_ ? pauseTime_ : engine::Time::Now();
}

void WaypointsMover::Advance() {
    const double elapsed = now() - pathPartStartTime_;
    const bool hasLength = pathPartAllTime_ > 0;
    if (elapsed <= pathPartAllTime_) return PlaceAt(hasLength ? static_cast<float>(elapsed / pathPartAllTime_) : 0);
    PlaceAt(1);
    // A path on which all parts are points would hand the overrun on for ever.
    nextPartTime_ = hasLength ? elapsed - pathPartAllTime_ : 0;
    ReachWaypoint();
}

void WaypointsMover::PlaceAt(float progress) {
    const Vec3 point = path->GetPoint(*this, progress);
    direction = engine::Normalized(point - object().position());
    UpdatePoint(point);
}

void WaypointsMover::ReachWaypoint() {
    if (!path->HasDelay(targetIndex_)) return LeaveWaypoint();
    wait_ = StartRoutine(WaitAtWaypoint());
}

Routine WaypointsMover::WaitAtWaypoint() {
    StopRunning();
    co_await engine::Seconds(path->GetDelay(targetIndex_));
    StartRunning();
    LeaveWaypoint();
}

void WaypointsMover::LeaveWaypoint() {
    TakeNextWaypoint();
    path->StartNextPart(*this, previousTargetIndex_, targetIndex_, isForwardDirection_);
    pathPartAllTime_ = path->GetLength(*this, previousTargetIndex_, targetIndex_, isForwardDirection_) / speed_;
    pathPartStartTime_ = now() - std::exchange(nextPartTime_, 0);
    Advance();
    if (!path->isClosed && loopType == LoopType::Loop && targetIndex_ == 0 && isRunning_) ReachWaypoint();

    if (passedWaypointsCount_ != 1 || !alignToDirection) return;
    direction = engine::Normalized(path->GetPoint(*this, 0.01f) - object().position());
    Align();
}

void WaypointsMover::TakeNextWaypoint() {
    const int count = path->waypointsCount();
    const bool isAtEnd = !path->isClosed && targetIndex_ == count - 1;
    const bool isBackAtStart = targetIndex_ == 0 && passedWaypointsCount_ > 0;
    switch (loopType) {
        case LoopType::PingPong:
            if (isAtEnd) isForwardDirection_ = false;
            if (isBackAtStart) isForwardDirection_ = !isForwardDirection_;
            break;
        case LoopType::Loop:
            if (isAtEnd) object().SetPosition(path->waypoints.front()->position());
            break;
        case LoopType::Once:
            if (isAtEnd || (path->isClosed && isBackAtStart)) Finish();
    }
    previousTargetIndex_ = targetIndex_;
    targetIndex_ = (targetIndex_ + count + (isForwardDirection_ ? 1 : -1)) % count;
    ++passedWaypointsCount_;
}

void WaypointsMover::Finish() {
    StopRunning();
    onFinished.Notify(*this);
    if (destroyWhenFinished) object().Destroy();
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
