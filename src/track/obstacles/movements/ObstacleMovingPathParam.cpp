/*
 * Builds a tween along the waypoints and drives it by hand: `Step` keeps the time and `JumpTo`
 * places the body.
 */
#include "track/obstacles/movements/ObstacleMovingPathParam.h"

#include "engine/animation/Tweens.h"
#include "track/obstacles/movements/WaypointPath.h"

// The record is read only now, because the map fills it after the obstacle has been created.
void ObstacleMovingPathParam::Start() {
    Ref<WaypointPath> way = body.Get<WaypointPath>();
    if (!way || way->points.empty() || way->duration <= 0) return;
    if (way->pathType == engine::Path::Kind::cubicBezier && way->points.size() % 3 != 0) {
        return Log::Warn("the Bezier path of '{}' has {} points, which do not come in threes", body.path(),
                         way->points.size());
    }
    // A copy, so the offset for relative points is not written into the `WaypointPath` itself.
    std::vector<Vec3> points = way->points;
    if (way->isRelative) {
        for (Vec3& point : points) point += body.position();
    }
    pathTween_ = engine::Tweens::MoveAlong(body, way->pathType, std::move(points), way->duration)
                     .SetLoops(way->loopCount < 1 ? engine::Tween::Endless : way->loopCount, way->loopType);
    // Puts the body on the path's beginning at once, before the first step.
    pathTween_.JumpTo(0);
}

void ObstacleMovingPathParam::Step(float seconds) {
    if (pauseDuration_ > 0) {
        // `elapsed_` rests meanwhile, so the motion resumes where it stopped. The frame that ends
        // the pause still does not move the body.
        pauseDuration_ -= seconds;
        return;
    }
    elapsed_ = std::min(elapsed_ + seconds, pathTween_.duration());
    pathTween_.JumpTo(elapsed_);
}
