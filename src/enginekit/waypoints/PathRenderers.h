// Show a path, or a random waypoint's ellipse, with the `Line` on the same object: as it is when they are created.
// Here are OutlineRenderer and RandomWaypointRenderer.
#pragma once

#include "engine/render/Line.h"
#include "enginekit/waypoints/Path.h"
#include "enginekit/waypoints/Waypoints.h"

namespace Zelkin::Waypoints {

class OutlineRenderer : public Component {
public:
    Ref<engine::Line> lineRenderer;

protected:
    void Draw(std::vector<Vec3> points) {
        lineRenderer = object().Get<engine::Line>();
        lineRenderer->sortingOrder = 10;
        lineRenderer->positions = std::move(points);
    }
};

class PathRenderer : public OutlineRenderer {
public:
    void OnCreated() override {
        path = object().Get<Path>();
        points = path->GetPoints();
        Draw(points);
    }

    Ref<Path> path;
    std::vector<Vec3> points;
};

class RandomWaypointRenderer : public OutlineRenderer {
public:
    void OnCreated() override {
        randomWaypoint = object().Get<RandomWaypoint>();
        Draw(randomWaypoint->GetEllipsePoints());
    }

    Ref<RandomWaypoint> randomWaypoint;
};

}  // namespace Zelkin::Waypoints
