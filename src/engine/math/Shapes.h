// Rays, planes and boxes along the axes: what physics, cameras and the interface measure with.
#pragma once

#include "engine/math/Math.h"

#include <optional>

namespace engine {

struct Ray {
    Vec3 origin;
    Vec3 direction = Forward;  // of length 1

    Vec3 PointAt(float distance) const { return origin + direction * distance; }
};

struct Plane {
    Vec3 normal = Up;
    Vec3 point;

    /// The distance along the ray; none when the ray runs parallel or away.
    std::optional<float> Cast(const Ray& ray) const;
};

struct Bounds {
    Vec3 center;
    Vec3 extents;  // half the size

    static Bounds Between(Vec3 min, Vec3 max) { return {(min + max) / 2.f, (max - min) / 2.f}; }

    Vec3 min() const { return center - extents; }
    Vec3 max() const { return center + extents; }
    Vec3 size() const { return extents * 2.f; }

    bool Contains(Vec3 point) const { return Intersects({point, Vec3(0)}); }
    bool Intersects(const Bounds& other) const;
    /// Grows until `other` is inside.
    void Include(const Bounds& other);
    /// The bounds of this box after the transform.
    Bounds Transformed(const Mat4& transform) const;

    bool operator==(const Bounds&) const = default;
};

/// From its lower left corner, with y up.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    static Rect Between(Vec2 min, Vec2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }

    Vec2 min() const { return {x, y}; }
    Vec2 max() const { return {x + width, y + height}; }
    Vec2 size() const { return {width, height}; }
    Vec2 center() const { return min() + size() / 2.f; }
    bool Contains(Vec2 point) const {
        return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
    }

    bool operator==(const Rect&) const = default;
};

}  // namespace engine
