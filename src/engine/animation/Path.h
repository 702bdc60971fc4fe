// A line through points, to be travelled at an even speed.
#pragma once

#include "engine/base/Enum.h"
#include "engine/math/Math.h"

#include <vector>

namespace engine {

class Path {
public:
    NESTED_NAMED_ENUM(Kind, linear, catmullRom,
                      cubicBezier  // after the first point come threes: two control points, then the next point
    );

    /// Throws `std::invalid_argument` when the number of points does not suit the kind.
    Path(Kind kind, std::vector<Vec3> points);

    /// After that share of its length; the ends are exact.
    Vec3 PointAt(float share) const;

private:
    int pieceCount() const;
    /// From 0 to the number of pieces.
    Vec3 Curve(float place) const;

    Kind kind_;
    std::vector<Vec3> points_;
    std::vector<float> lengths_;  // from the start to each of evenly spaced places
};

}  // namespace engine
