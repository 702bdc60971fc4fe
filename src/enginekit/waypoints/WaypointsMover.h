// Moves its object along a `Path` at an even speed, on the engine's clock. Turning and mirroring take x and y for the
// plane of play.
#pragma once

#include "enginekit/waypoints/Path.h"

namespace Zelkin::Waypoints {

NAMED_ENUM(LoopType, Once,
           Loop,     // from the end of an open path it leaps back to the start
           PingPong  // on a closed path, lap by lap
);

class WaypointsMover : public Component {
public:
    static constexpr float INITIAL_SPEED = 0.139139f;

    void Go(Ref<Path> path, int startWaypointIndex = 0);
    void Go(Ref<Path> path, Ref<Object> startWaypoint) { Go(path, path->GetIndex(startWaypoint)); }
    /// From `startWaypoint`, in the direction in which it last went. It remembers having been under way: waypoint 0 of
    /// a closed path is then the end of a lap. On a path of one waypoint it only goes there.
    void Run();

    /// A wait at a waypoint goes on meanwhile.
    void Pause();
    void Resume();
    bool IsPaused() const { return isPaused_; }

    /// Units a second, above 0.
    float speed() const { return speed_; }
    /// Without a jump.
    void SetSpeed(float speed);

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override { Move(); }

    static void Describe(auto& d) {
        d.Field("pathData", &WaypointsMover::pathData);
        d.Field("path", &WaypointsMover::path);
        d.Field("startWaypoint", &WaypointsMover::startWaypoint);
        d.Field("loopType", &WaypointsMover::loopType);
        d.Field("destroyWhenFinished", &WaypointsMover::destroyWhenFinished);
        d.Field("alignToDirection", &WaypointsMover::alignToDirection);
        d.Field("rotationOffset", &WaypointsMover::rotationOffset);
        d.Field("useFlipX", &WaypointsMover::useFlipX);
        d.Field("useFlipY", &WaypointsMover::useFlipY);
        d.Field("speed", &WaypointsMover::speed_);
    }

    PathData pathData;
    Ref<Path> path;  // with one, it runs as soon as it is created
    Ref<Object> startWaypoint;
    LoopType loopType = LoopType::Loop;
    bool destroyWhenFinished = false;
    bool alignToDirection = false;
    float rotationOffset = 0;  // degrees
    bool useFlipX = false, useFlipY = false;
    Vec3 direction{0};  // of its last move
    Listeners<WaypointsMover&> onFinished;

protected:
    void Move();

    virtual void StartRunning() { isRunning_ = true; }
    virtual void StopRunning() { isRunning_ = false; }
    virtual void OnPause() {}
    virtual void OnResume() {}
    virtual void SetRotationAngle(float angle) { object().SetEuler({0, 0, angle}); }
    virtual void UpdatePoint(Vec3 point) { object().SetPosition(point); }

private:
    /// Stands still in a pause.
    double now() const;
    /// True when the part is over.
    bool Advance();
    void PlaceAt(float progress);
    void ReachWaypoint();
    Routine WaitAtWaypoint();
    /// True when the next waypoint is reached at once.
    bool LeaveWaypoint();
    bool isAtLastWaypoint() const { return !path->isClosed && targetIndex_ == path->waypointsCount() - 1; }
    bool isBackAtStart() const { return targetIndex_ == 0 && passedWaypointsCount_ > 0; }
    void TakeNextWaypoint();
    void Finish();
    void Align();
    void Flip();

    float speed_ = INITIAL_SPEED;
    Vec2 startScale_;
    bool isRunning_ = false;
    bool isPaused_ = false;
    bool isWaiting_ = false;
    bool isForwardDirection_ = true;
    int previousTargetIndex_ = 0, targetIndex_ = 0;
    int passedWaypointsCount_ = 0;
    int runs_ = 0;

    double pathPartStartTime_ = 0;  // as if it had had this speed, and no pause, all along
    double pathPartAllTime_ = 0;
    double nextPartTime_ = 0;  // by which it has overrun the last part
    double pauseTime_ = 0;
    engine::RoutineHandle wait_;
};

}  // namespace Zelkin::Waypoints
