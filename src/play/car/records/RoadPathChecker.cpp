/*
 * Decodes the road's text into points and headings, then measures a car against one of them at a
 * time. SetPathIndex picks the point and its rotation, Update stores the distance to it, and score
 * adds the rest of the path. After a change of index, score mixes the old distance with the new
 * point until Update runs again.
 */
#include "play/car/records/RoadPathChecker.h"

#include "constants/Constants.h"
#include "core/space/QuaternionExtensions.h"
#include "core/space/Vector3Extensions.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/car/CarControl.h"
#include "play/modes/GameModeBase.h"
#include "track/build/TrackManager.h"
#include "track/text/MapObjects.h"

RoadPathChecker::RoadPathChecker(Ref<CarControl> car, const std::string& roadPath) : ctlCar(car) {
    for (const RoadPoint& point : RoadPoint::DecodePath(roadPath)) {
        pathList_.push_back(point.pos);
        dirList.push_back(point.direction);
    }
    if (pathList_.empty()) return;
    hasPath = true;
    total = static_cast<int>(pathList_.size());
    targetPos = pathList_.front();
    targetRot = Constants::ROTATIONS.at(dirList.front());
    if (car->isActor) G.DispatchEvent(EventCreator::RoadPathInit(total, car, Ref(this)));
}

void RoadPathChecker::Update(Vec3 position) {
    if (hasPath) dist = glm::distance(position, targetPos);
}

float RoadPathChecker::score() const {
    float way = dist;
    // With idx 1 of 4 points, this adds the stretches from 1 to 2 and from 2 to 3 to the distance
    // still open to point 1.
    for (int point = idx + 1; point < total; ++point) way += glm::distance(pathList_[point - 1], pathList_[point]);
    return way;
}

void RoadPathChecker::SetPathIndex(int index) {
    if (!hasPath) return;
    // Of 5 points, index 7 becomes 4 and -3 becomes 0.
    idx = std::clamp(index, 0, total - 1);
    targetPos = pathList_[idx];
    int heading = dirList[idx];

    // A car finishes when it leaves the sign, and must count as getting further until then.
    const Ref<Object> finish = ctlCar->ctlGame->mgrTrack->finishSignTransform();
    isEndPos = Vector3Extensions::ToRound(finish->position()) == Vector3Extensions::ToRound(targetPos);
    if (isEndPos) {
        heading = QuaternionExtensions::ToDirIndex(finish->rotation());
        targetPos += Constants::DIRECTIONS[heading];
    }
    targetRot = Constants::ROTATIONS.at(heading);
    if (ctlCar->isActor) G.DispatchEvent(EventCreator::ArriveToRoadPath(idx));
}
