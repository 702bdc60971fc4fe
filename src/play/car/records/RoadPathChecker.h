// How far a car has come along the road's path: the point that it is heading for, and its distance from there.
#pragma once

#include "Common.h"

#include <string>
#include <vector>

class CarControl;

class RoadPathChecker : public engine::Tracked {
public:
    /// `roadPath` is "x,y,z|heading" for each point, joined by "@". It may be empty.
    RoadPathChecker(Ref<CarControl> ctlCar, const std::string& roadPath);

    void Update(Vec3 position);
    /// Heads for that point, or for the last.
    void SetPathIndex(int index);
    void Reset(int index) { SetPathIndex(index); }

    /// The blocks that are left of the path.
    float score() const;
    int pathIdx() const { return idx; }
    Vec3 pos() const { return targetPos; }
    Quat rot() const { return targetRot; }
    const std::vector<Vec3>& pathList() const { return pathList_; }
    Vec3 finalRoadPathPos() const { return pathList_.at(pathList_.size() - 1); }

    Ref<CarControl> ctlCar;
    std::vector<int> dirList;  // the heading at each point
    bool hasPath = false;
    int total = 0;
    int idx = 0;
    float dist = 0;
    Vec3 targetPos{0};
    Quat targetRot;
    bool isEndPos = false;  // the target is the finish, and lies one block beyond its sign

private:
    std::vector<Vec3> pathList_;
};
