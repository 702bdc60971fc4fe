/*
 * Finds points along a path by distance travelled, so that equal shares cover about equal lengths
 * even where a curve's own parameter runs unevenly. The constructor measures the path in short
 * chords and stores the running totals; `PointAt` searches these and passes the matching place to
 * `Curve`.
 */
#include "engine/animation/Path.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace engine {
namespace {

constexpr int MeasuresPerPiece = 16;

Vec3 Bezier(Vec3 a, Vec3 b, Vec3 c, Vec3 d, float t) {
    float s = 1 - t;
    return s * s * s * a + 3 * s * s * t * b + 3 * s * t * t * c + t * t * t * d;
}

}  // namespace

Path::Path(Kind kind, std::vector<Vec3> points) : kind_(kind), points_(std::move(points)), lengths_{0} {
    // A Bezier path has a start point and three more per piece: 1, 4, 7 and so on.
    if (points_.empty() || (kind == Kind::cubicBezier && points_.size() % 3 != 1)) {
        throw std::invalid_argument("a path lacks points");
    }
    Vec3 last = points_.front();
    for (int measure = 1; measure <= pieceCount() * MeasuresPerPiece; ++measure) {
        Vec3 next = Curve(static_cast<float>(measure) / MeasuresPerPiece);
        lengths_.push_back(lengths_.back() + glm::distance(std::exchange(last, next), next));
    }
}

Vec3 Path::PointAt(float share) const {
    if (share <= 0) return points_.front();
    float length = share * lengths_.back();
    // The entry before `next` is at most `length`, so the divisor below is above zero. On a
    // straight piece 16 long, share 0.1 is 1.6, between entries 1 and 2, and gives place 0.1.
    auto next = std::ranges::upper_bound(lengths_, length);
    if (next == lengths_.end()) return points_.back();
    float within = (length - next[-1]) / (*next - next[-1]);
    return Curve((next - lengths_.begin() - 1 + within) / MeasuresPerPiece);
}

int Path::pieceCount() const {
    return (static_cast<int>(points_.size()) - 1) / (kind_ == Kind::cubicBezier ? 3 : 1);
}

Vec3 Path::Curve(float place) const {
    // The very end of the path belongs to the last piece, at t = 1.
    int piece = std::min(static_cast<int>(place), pieceCount() - 1);
    float t = place - piece;
    int first = kind_ == Kind::cubicBezier ? 3 * piece : piece;
    auto at = [&](int offset) { return points_[std::clamp<int>(first + offset, 0, points_.size() - 1)]; };

    if (kind_ == Kind::cubicBezier) return Bezier(at(0), at(1), at(2), at(3), t);
    if (kind_ == Kind::linear) return Lerp(at(0), at(1), t);
    // A Catmull-Rom curve in Bezier form: it passes through the points, with directions taken from
    // their neighbours. At the path's ends the clamp above repeats the end point as the lacking
    // neighbour.
    return Bezier(at(0), at(0) + (at(1) - at(-1)) / 6.f, at(1) - (at(2) - at(0)) / 6.f, at(1), t);
}

}  // namespace engine
