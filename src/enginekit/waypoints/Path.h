// Objects of the scene in an order, joined by straight lines or by a smooth curve, for `WaypointsMover`s to travel.
// Random waypoints lie somewhere else for each mover, so the path keeps every mover's own places and current part.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

#include <map>

namespace Zelkin::Waypoints {

class WaypointsMover;

class Path : public Component {
public:
    int waypointsCount() const { return static_cast<int>(waypoints.size()); }
    /// 0 for an object that is no waypoint.
    int GetIndex(Ref<Object> waypoint) const;
    bool HasDelay(int waypointIndex) const;
    float GetDelay(int waypointIndex) const;

    /// The whole shape, for drawing.
    std::vector<Vec3> GetPoints() const;
    // In the world. The second handle is the first one's mirror image, so that the curve has no kink.
    Vec3 GetHandle1(int index) const;
    Vec3 GetHandle2(int index) const;
    void SetHandle1(int index, Vec3 position);

    /// Settles anew where that waypoint lies for the mover. All that follows throws for a waypoint not yet captured.
    Vec3 CapturePosition(const WaypointsMover& mover, int waypointIndex);
    Vec3 GetHandle1(const WaypointsMover& mover, int index) const;
    Vec3 GetHandle2(const WaypointsMover& mover, int index) const;
    /// Captures `toIndex`.
    void StartNextPart(const WaypointsMover& mover, int fromIndex, int toIndex, bool isForwardDirection);
    float GetLength(const WaypointsMover& mover, int fromIndex, int toIndex, bool isForwardDirection) const;
    /// `time` runs from 0 to 1 over the mover's part. On a curve the point lags by a thousandth, and one beyond the end
    /// throws.
    Vec3 GetPoint(const WaypointsMover& mover, float time) const;
    void ClearDestroyedMovers();

    static void Describe(auto& d) {
        d.Field("bezierPoints", &Path::bezierPoints);
        d.Field("waypoints", &Path::waypoints);
        d.Field("isCurved", &Path::isCurved);
        d.Field("linesCount", &Path::linesCount);
        d.Field("color", &Path::color);
        d.Field("isClosed", &Path::isClosed);
    }

    std::vector<Vec3> bezierPoints;  // each waypoint's first handle, in its own space
    std::vector<Ref<Object>> waypoints;
    bool isCurved = false;
    int linesCount = 25;  // straight pieces from one waypoint to the next
    Color color;          // for an editor to draw it in
    bool isClosed = false;

private:
    struct Traveller {
        Ref<const WaypointsMover> mover;
        std::map<int, Vec3> capturedPositions;  // by waypoint
        std::vector<Vec3> part;
    };

    Vec3 PositionOf(int index) const { return waypoints.at(index)->position(); }
    Vec3 Captured(const WaypointsMover& mover, int index) const;
    std::vector<Vec3> MakePart(const WaypointsMover& mover, int fromIndex, int toIndex, bool isForwardDirection) const;

    std::map<engine::Id, Traveller> travellers_;
};

/// A path's shape as plain data, for an editor to keep.
struct PathData {
    /// A plain `vector<bool>` has no items that a field could be read into.
    struct Flags : std::vector<bool> {
        void ReadFrom(const engine::Node& node, const engine::Reading&) {
            clear();
            for (const engine::Node& item : node.AsList()) push_back(engine::ReadAs<bool>(item));
        }
    };

    static void Describe(auto& d) {
        d.Field("waypoints", &PathData::waypoints);
        d.Field("delayPoints", &PathData::delayPoints);
        d.Field("randomPoints", &PathData::randomPoints);
        d.Field("isClosed", &PathData::isClosed);
        d.Field("isCurved", &PathData::isCurved);
        d.Field("linesCount", &PathData::linesCount);
        d.Field("bezierPoints", &PathData::bezierPoints);
        d.Field("color", &PathData::color);
        d.Field("drawPoints", &PathData::drawPoints);
    }

    std::vector<Vec3> waypoints;
    std::vector<float> delayPoints;
    Flags randomPoints;
    bool isClosed = false;
    bool isCurved = false;
    int linesCount = 0;
    std::vector<Vec3> bezierPoints;
    Color color;
    std::vector<Vec3> drawPoints;
};

}  // namespace Zelkin::Waypoints
