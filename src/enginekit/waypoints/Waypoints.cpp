#include "enginekit/waypoints/Waypoints.h"

#include "engine/math/Random.h"

namespace Zelkin::Waypoints {

Vec3 RandomWaypoint::GenerateRandomPoint() const {
    return FromUnitDisc(engine::Random::Global().InsideUnitDisc());
}

std::vector<Vec3> RandomWaypoint::GetEllipsePoints() const {
    std::vector<Vec3> points(ELLIPSE_RESOLUTION + 1);
    UpdateEllipsePoints(points);
    return points;
}

void RandomWaypoint::UpdateEllipsePoints(std::span<Vec3> points) const {
    if (points.size() <= ELLIPSE_RESOLUTION) throw std::out_of_range("there is no room for the ellipse's points");
    for (int k = 0; k <= ELLIPSE_RESOLUTION; ++k) {
        const float angle = glm::radians(360.f) * static_cast<float>(k) / ELLIPSE_RESOLUTION;
        points[k] = FromUnitDisc({std::cos(angle), std::sin(angle)});
    }
}

Vec3 RandomWaypoint::FromUnitDisc(Vec2 point) const {
    return object().position() + engine::FromEuler({0, 0, rotation}) * Vec3(point.x * radiusX, point.y * radiusY, 0);
}

}  // namespace Zelkin::Waypoints
