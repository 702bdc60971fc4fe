// What a waypoint of a `Path` may carry on its object: a time to wait there, or room to be anywhere in.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

#include <span>

namespace Zelkin::Waypoints {

class DelayWaypoint : public Component {
public:
    static void Describe(auto& d) { d.Field("duration", &DelayWaypoint::duration); }

    float duration = 0;  // seconds
};

/// An ellipse round the waypoint, across x and y.
class RandomWaypoint : public Component {
public:
    static constexpr int ELLIPSE_RESOLUTION = 25;

    Vec3 GenerateRandomPoint() const;
    /// The outline, which ends where it begins: one point more than the resolution.
    std::vector<Vec3> GetEllipsePoints() const;
    void UpdateEllipsePoints(std::span<Vec3> points) const;

    static void Describe(auto& d) {
        d.Field("radiusX", &RandomWaypoint::radiusX);
        d.Field("radiusY", &RandomWaypoint::radiusY);
        d.Field("rotation", &RandomWaypoint::rotation);
    }

    float radiusX = 0, radiusY = 0;
    float rotation = 0;  // degrees about z

private:
    Vec3 FromUnitDisc(Vec2 point) const;
};

}  // namespace Zelkin::Waypoints
