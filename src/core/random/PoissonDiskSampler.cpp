/*
 * Grows a set of points outward from one random start. Each round picks an active point and tries
 * places around it; those that lie in the area and keep their distance are accepted, and a point
 * whose tries all fail is retired. A grid over the area limits the distance check to nearby cells.
 * Sampling ends when no active point is left, and a circle is sampled as its bounding square with
 * the corners rejected.
 */
#include "core/random/PoissonDiskSampler.h"

#include "core/numbers/MathUtil.h"

#include <cmath>
#include <optional>
#include <stdexcept>

namespace Zelkin::PoissonDiskSampler {
namespace {

using engine::Vec2;

// The conversion cuts towards zero, which finds the right cell only for points not below the
// origin.
glm::ivec2 Denormalize(Vec2 point, Vec2 origin, float cellSize) {
    return (point - origin) / cellSize;
}

// The later fields are computed from the earlier ones, so their order of declaration matters:
// `CellOf` needs `cellSize` before the grid's width and height can be set.
struct Settings {
    bool IsInCircle(Vec2 point) const {
        return rejectionSqDistance == 0 || glm::dot(point - center, point - center) <= rejectionSqDistance;
    }
    bool IsInRectangle(Vec2 point) const { return point == glm::clamp(point, topLeft, bottomRight); }
    glm::ivec2 CellOf(Vec2 point) const { return Denormalize(point, topLeft, cellSize); }
    size_t IndexOf(glm::ivec2 cell) const { return static_cast<size_t>(cell.x) * gridHeight + cell.y; }

    Vec2 topLeft, bottomRight;
    float rejectionSqDistance;  // 0 for the whole rectangle
    float minimumDistance;

    Vec2 center = (topLeft + bottomRight) / 2.f;
    Vec2 dimensions = bottomRight - topLeft;
    float cellSize = minimumDistance / SQUARE_ROOT_2;  // so a cell holds one point at most
    // One more cell, so that the far border has its own. With a width of 10 and a distance of 2,
    // the border falls in cell 7 and the grid is 8 wide.
    int gridWidth = CellOf(bottomRight).x + 1;
    int gridHeight = CellOf(bottomRight).y + 1;
};

struct State {
    std::vector<std::optional<Vec2>> grid;
    std::vector<Vec2> activePoints;  // may still get neighbours
    std::vector<Vec2> points;
};

void Accept(Vec2 point, const Settings& settings, State& state) {
    state.grid.at(settings.IndexOf(settings.CellOf(point))) = point;
    state.activePoints.push_back(point);
    state.points.push_back(point);
}

bool HasRoom(Vec2 point, const Settings& settings, const State& state) {
    const glm::ivec2 cell = settings.CellOf(point);
    // The minimum distance is about 1.41 cells, so a point that is too near lies at most two cells
    // away on either axis.
    for (int i = std::max(0, cell.x - 2); i < std::min(settings.gridWidth, cell.x + 3); ++i) {
        for (int j = std::max(0, cell.y - 2); j < std::min(settings.gridHeight, cell.y + 3); ++j) {
            const std::optional<Vec2>& other = state.grid[settings.IndexOf({i, j})];
            if (other && glm::distance(*other, point) < settings.minimumDistance) return false;
        }
    }
    return true;
}

void AddFirstPoint(const Settings& settings, State& state) {
    Vec2 point;
    // Draws again until the point is in the circle; for a rectangle the first draw is taken.
    do {
        const Vec2 share{MathUtil::Random(), MathUtil::Random()};
        point = glm::min(settings.topLeft + share * settings.dimensions, settings.bottomRight);  // the sum may round up
    } while (!settings.IsInCircle(point));
    Accept(point, settings, state);
}

// The distance lies between one and two times the minimum.
Vec2 GenerateRandomAround(Vec2 center, float minimumDistance) {
    const float radius = minimumDistance + minimumDistance * MathUtil::Random();
    const float angle = MathUtil::Random() * PI2;
    return center + radius * Vec2(std::sin(angle), std::cos(angle));
}

bool AddNextPoint(Vec2 point, const Settings& settings, State& state) {
    const Vec2 next = GenerateRandomAround(point, settings.minimumDistance);
    // The rectangle comes first, because `HasRoom` may look only at cells within the grid.
    if (!settings.IsInRectangle(next) || !settings.IsInCircle(next) || !HasRoom(next, settings, state)) return false;
    Accept(next, settings, state);
    return true;
}

std::vector<Vec2> Sample(Vec2 topLeft, Vec2 bottomRight, float rejectionDistance, float minimumDistance,
                         int pointsPerIteration) {
    // Written as a negation so that NaN is refused too.
    if (!(minimumDistance > 0 && topLeft.x <= bottomRight.x && topLeft.y <= bottomRight.y)) {
        throw std::invalid_argument("sampling needs an area and a distance above 0");
    }
    const Settings settings{topLeft, bottomRight, rejectionDistance * rejectionDistance, minimumDistance};
    State state;
    state.grid.resize(static_cast<size_t>(settings.gridWidth) * settings.gridHeight);

    AddFirstPoint(settings, state);
    while (!state.activePoints.empty()) {
        const int index = MathUtil::Random(static_cast<int>(state.activePoints.size()));
        bool found = false;
        // All the tries run, even after a success. The point is passed by value, since accepting
        // another may reallocate `activePoints`.
        for (int i = 0; i < pointsPerIteration; ++i) found |= AddNextPoint(state.activePoints[index], settings, state);
        if (!found) state.activePoints.erase(state.activePoints.begin() + index);
    }
    return std::move(state.points);
}

}  // namespace

std::vector<Vec2> SampleRectangle(Vec2 topLeft, Vec2 bottomRight, float minimumDistance, int pointsPerIteration) {
    return Sample(topLeft, bottomRight, 0, minimumDistance, pointsPerIteration);
}

std::vector<Vec2> SampleCircle(Vec2 center, float radius, float minimumDistance, int pointsPerIteration) {
    return Sample(center - radius, center + radius, radius, minimumDistance, pointsPerIteration);
}

}  // namespace Zelkin::PoissonDiskSampler
