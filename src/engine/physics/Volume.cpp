#include "engine/physics/Volume.h"

#include <cmath>
#include <limits>

namespace engine {
namespace {

constexpr float Hair = 1e-4f;  // more than the rounding of a coordinate anywhere on a track
constexpr float Parallel = 1e-6f;
constexpr float Never = std::numeric_limits<float>::infinity();

Vec3 Outside(Vec3 point, Vec3 extents) {
    return point - glm::clamp(point, -extents, extents);
}

/// The point of the segment that is nearest to a box around the origin. The slope of the squared distance only rises
/// along the segment, and is straight between the box's planes: find the piece on which it crosses zero.
Vec3 NearestOnSegment(Vec3 start, Vec3 along, Vec3 extents) {
    auto slopeAt = [&](float t) { return glm::dot(Outside(start + along * t, extents), along); };
    float low = 0, lowSlope = slopeAt(0);
    if (lowSlope >= 0) return start;
    float high = 1, highSlope = slopeAt(1);
    if (highSlope <= 0) return start + along;

    for (int axis = 0; axis < 3; ++axis) {
        if (along[axis] == 0) continue;
        for (float plane : {-extents[axis], extents[axis]}) {
            float t = (plane - start[axis]) / along[axis];
            if (t <= low || t >= high) continue;
            float slope = slopeAt(t);
            (slope < 0 ? low : high) = t;
            (slope < 0 ? lowSlope : highSlope) = slope;
        }
    }
    return start + along * (low + (high - low) * lowSlope / (lowSlope - highSlope));
}

/// For a segment that reaches into the box: out through the nearest face, upwards when in doubt.
Gap WayOut(Vec3 middle, Vec3 half, Vec3 extents) {
    Vec3 depth = extents + glm::abs(half) - glm::abs(middle);
    int axis = depth.y <= depth.x && depth.y <= depth.z ? 1 : depth.x < depth.z ? 0 : 2;
    Vec3 normal(0);
    normal[axis] = middle[axis] < 0 ? -1 : 1;
    return {-depth[axis], normal};
}

float Reach(const Volume& box, Vec3 direction) {
    return glm::dot(glm::abs(direction * box.axes), box.extents);
}

bool BoxesOverlap(const Volume& a, const Volume& b) {
    auto partedAlong = [&](Vec3 axis) {
        return std::abs(glm::dot(b.center - a.center, axis)) > Reach(a, axis) + Reach(b, axis) - Hair;
    };
    for (int i = 0; i < 3; ++i) {
        if (partedAlong(a.axes[i]) || partedAlong(b.axes[i])) return false;
        for (int j = 0; j < 3; ++j) {
            Vec3 across = glm::cross(a.axes[i], b.axes[j]);
            if (glm::dot(across, across) > Parallel && partedAlong(glm::normalize(across))) return false;
        }
    }
    return true;
}

std::optional<Gap> CastAtBox(const Ray& ray, Vec3 extents) {
    Gap entry{-Never, Vec3(0)};
    float exit = Never;
    for (int axis = 0; axis < 3; ++axis) {
        float pace = ray.direction[axis];
        if (std::abs(pace) < Parallel) {
            if (std::abs(ray.origin[axis]) > extents[axis] + Hair) return std::nullopt;  // no ray slips down a seam
            continue;
        }
        float side = pace > 0 ? -1 : 1;
        float near = (side * extents[axis] - ray.origin[axis]) / pace;
        exit = std::min(exit, (-side * extents[axis] - ray.origin[axis]) / pace);
        if (near <= entry.distance) continue;
        entry = {near, Vec3(0)};
        entry.normal[axis] = side;
    }
    return entry.distance >= 0 && entry.distance <= exit ? std::optional(entry) : std::nullopt;
}

/// The first t at which `from + pace * t` is `radius` long, or `Never`.
float FirstWithin(Vec3 from, Vec3 pace, float radius) {
    float square = glm::dot(pace, pace);
    if (square < Parallel * Parallel) return Never;
    float nearest = -glm::dot(from, pace) / square;
    Vec3 miss = from + pace * nearest;
    float room = radius * radius - glm::dot(miss, miss);
    return room < 0 ? Never : nearest - std::sqrt(room / square);
}

std::optional<Gap> CastAtCapsule(const Ray& ray, Vec3 extents, float radius) {
    constexpr Vec3 flat{1, 0, 1};
    float first = FirstWithin(ray.origin * flat, ray.direction * flat, radius);
    if (std::abs(ray.PointAt(first).y) > extents.y) first = Never;
    for (Vec3 end : {extents, -extents}) first = std::min(first, FirstWithin(ray.origin - end, ray.direction, radius));
    if (first < 0 || first == Never) return std::nullopt;
    return Gap{first, Normalized(Outside(ray.PointAt(first), extents))};
}

}  // namespace

Bounds Volume::bounds() const {
    Vec3 reach(radius);
    for (int axis = 0; axis < 3; ++axis) reach += glm::abs(axes[axis]) * extents[axis];
    return {center, reach};
}

// A vector times `axes` is that vector as the volume sees it.

Gap GapBetween(const Volume& round, const Volume& other) {
    Vec3 middle = (round.center - other.center) * other.axes;
    Vec3 half = (round.axes[1] * round.extents.y) * other.axes;
    Vec3 away = Outside(NearestOnSegment(middle - half, half * 2.f, other.extents), other.extents);
    float length = glm::length(away);
    Gap gap = length > Parallel ? Gap{length, away / length} : WayOut(middle, half, other.extents);
    return {gap.distance - round.radius - other.radius, other.axes * gap.normal};
}

bool Overlap(const Volume& a, const Volume& b) {
    if (a.radius == 0 && b.radius == 0) return BoxesOverlap(a, b);
    return (a.radius > 0 ? GapBetween(a, b) : GapBetween(b, a)).distance < -Hair;
}

std::optional<Gap> Cast(const Ray& ray, const Volume& volume) {
    Ray seen{(ray.origin - volume.center) * volume.axes, ray.direction * volume.axes};
    auto hit = volume.radius > 0 ? CastAtCapsule(seen, volume.extents, volume.radius) : CastAtBox(seen, volume.extents);
    if (hit) hit->normal = volume.axes * hit->normal;
    return hit;
}

}  // namespace engine
