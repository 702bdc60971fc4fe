/*
 * Works out where each mover is between two waypoints. Capturing fixes a waypoint's place for one
 * mover, starting a part captures the target and stores the points leading there, and `GetPoint`
 * then reads those points. The first waypoint of a journey therefore needs a capture of its own
 * before the first part starts. The overloads without a mover use the waypoints' own positions and
 * ignore captured ones.
 */
#include "enginekit/waypoints/Path.h"

#include "enginekit/waypoints/BezierApproximation.h"
#include "enginekit/waypoints/Waypoints.h"
#include "enginekit/waypoints/WaypointsMover.h"

namespace Zelkin::Waypoints {

int Path::GetIndex(Ref<Object> waypoint) const {
    const auto found = std::ranges::find(waypoints, waypoint);
    // The fallback is also the index of the first waypoint, so callers can't tell the two apart.
    return found == waypoints.end() ? 0 : static_cast<int>(found - waypoints.begin());
}

bool Path::HasDelay(int waypointIndex) const {
    return bool(waypoints.at(waypointIndex)->Get<DelayWaypoint>());
}

float Path::GetDelay(int waypointIndex) const {
    // Call this only where `HasDelay` is true, since the component is used without a test.
    return waypoints.at(waypointIndex)->Get<DelayWaypoint>()->duration;
}

std::vector<Vec3> Path::GetPoints() const {
    if (waypoints.empty()) return {};
    std::vector<Vec3> points{PositionOf(0)};
    // A closed path has one more leg, which the modulo leads back to the start: three waypoints
    // give 0-1, 1-2 and 2-0.
    for (int from = 0; from < waypointsCount() - (isClosed ? 0 : 1); ++from) {
        const int to = (from + 1) % waypointsCount();
        if (isCurved) {
            const std::vector<Vec3> lines = BezierApproximation::GetLines(PositionOf(from), GetHandle1(from),
                                                                          PositionOf(to), GetHandle2(to), linesCount);
            // The first point is left out because the previous leg already ended on it.
            points.insert(points.end(), lines.begin() + 1, lines.end());
        } else {
            points.push_back(PositionOf(to));
        }
    }
    return points;
}

Vec3 Path::GetHandle1(int index) const {
    return waypoints.at(index)->ToWorld(bezierPoints.at(index));
}

Vec3 Path::GetHandle2(int index) const {
    return 2.f * PositionOf(index) - GetHandle1(index);
}

void Path::SetHandle1(int index, Vec3 position) {
    // Kept in the waypoint's own space, so the handle follows when the object is moved or turned.
    bezierPoints.at(index) = waypoints.at(index)->ToLocal(position);
}

Vec3 Path::CapturePosition(const WaypointsMover& mover, int waypointIndex) {
    const Ref<RandomWaypoint> random = waypoints.at(waypointIndex)->Get<RandomWaypoint>();
    // The first capture creates the mover's entry; the other methods look it up with `at` and
    // throw without one.
    Traveller& traveller = travellers_[mover.id()];
    traveller.mover = &mover;
    return traveller.capturedPositions[waypointIndex] =
               random ? random->GenerateRandomPoint() : PositionOf(waypointIndex);
}

Vec3 Path::GetHandle1(const WaypointsMover& mover, int index) const {
    // Shifts the handle as far as the captured place lies from the waypoint: on one axis, with the
    // waypoint at 10, the capture at 12 and the handle at 13, it gives 15.
    return Captured(mover, index) - PositionOf(index) + GetHandle1(index);
}

Vec3 Path::GetHandle2(const WaypointsMover& mover, int index) const {
    return Captured(mover, index) - PositionOf(index) + GetHandle2(index);
}

void Path::StartNextPart(const WaypointsMover& mover, int fromIndex, int toIndex, bool isForwardDirection) {
    // Must come before `MakePart`, which reads this place. `fromIndex` is not captured again, as a
    // random waypoint would then jump away from where the mover arrived.
    CapturePosition(mover, toIndex);
    travellers_.at(mover.id()).part = MakePart(mover, fromIndex, toIndex, isForwardDirection);
    ClearDestroyedMovers();
}

float Path::GetLength(const WaypointsMover& mover, int fromIndex, int toIndex, bool isForwardDirection) const {
    // Builds the leg without storing it, so the mover's current part stays as it is.
    return BezierApproximation::GetLength(MakePart(mover, fromIndex, toIndex, isForwardDirection));
}

Vec3 Path::GetPoint(const WaypointsMover& mover, float time) const {
    const std::vector<Vec3>& part = travellers_.at(mover.id()).part;
    if (!isCurved) return glm::mix(part.at(0), part.at(1), time);

    // Walks the pieces by length, so equal times cover equal distances however unevenly the points
    // lie. With pieces of 4 and 6 and a time of 0.501, 5 is wanted: the first piece uses up 4, and
    // the point lies 1 into the second. The small deduction keeps a time of 1 inside the last
    // piece despite rounding.
    float remainedLength = (time - 0.001f) * BezierApproximation::GetLength(part);
    for (size_t i = 1; i < part.size(); ++i) {
        const Vec3 piece = part[i] - part[i - 1];
        if (glm::length(piece) >= remainedLength) return part[i - 1] + engine::Normalized(piece) * remainedLength;
        remainedLength -= glm::length(piece);
    }
    throw std::out_of_range(fmt::format("Get point error for time:{}, remainedLength: {}", Value(time).AsText(),
                                        Value(remainedLength).AsText()));
}

void Path::ClearDestroyedMovers() {
    // The reference tests false once its mover is gone; without this, entries of destroyed movers
    // would pile up.
    std::erase_if(travellers_, [](const auto& entry) { return !entry.second.mover; });
}

Vec3 Path::Captured(const WaypointsMover& mover, int index) const {
    return travellers_.at(mover.id()).capturedPositions.at(index);
}

std::vector<Vec3> Path::MakePart(const WaypointsMover& mover, int fromIndex, int toIndex,
                                 bool isForwardDirection) const {
    const Vec3 from = Captured(mover, fromIndex), to = Captured(mover, toIndex);
    if (!isCurved) return {from, to};
    // Going backward swaps the handles at both ends, so the mover follows the same curve in
    // reverse.
    const Vec3 leaving = isForwardDirection ? GetHandle1(mover, fromIndex) : GetHandle2(mover, fromIndex);
    const Vec3 arriving = isForwardDirection ? GetHandle2(mover, toIndex) : GetHandle1(mover, toIndex);
    return BezierApproximation::GetLines(from, leaving, to, arriving, linesCount);
}

}  // namespace Zelkin::Waypoints
