/*
 * Turns a walk along several points into a single running number, the level distance covered so
 * far. Move sums up the distance of each point and lets a tween raise the number from 0 to the
 * total; OnUpdateMove turns each value into a place, a heading and a footing; ArriveAt snaps to a
 * point once it is passed and reports it. The points, their distances and targetPathIndex_ belong
 * to the move under way, so Move first stops the one before.
 */
#include "lobby/stagemap/actors/StageMapCharacterMover.h"

#include "engine/animation/Tweens.h"
#include "lobby/stagemap/actors/MapActors.h"

namespace {

constexpr char MoveTween[] = "Tween_Character_Move";
constexpr float SecondsOnTheSpot = 0.2f;  // what a move takes that leads nowhere

}  // namespace

void StageMapCharacterMover::Init(Ref<Object> character, int curPathOrder, const std::vector<Vec3>& allPathPosList) {
    character_ = character;
    // Point 1 is index 0. An order of 0 would wrap to a huge index, which at() rejects with an
    // exception.
    const size_t index = curPathOrder - 1;
    const Vec3 here = allPathPosList.at(index);
    character_->SetPosition(here);
    if (index + 1 < allPathPosList.size()) {
        MapActors::TurnTowards(*character_, allPathPosList[index + 1]);
    } else if (index > 0) {
        // The last point has nothing ahead, so the model looks on in the direction it came from. A
        // path of one point leaves its rotation alone.
        MapActors::TurnTowards(*character_, here + (here - allPathPosList[index - 1]));
    }
}

void StageMapCharacterMover::Move(std::vector<int> targetPathOrderList, std::vector<Vec3> targetPathPosList,
                                  bool immediately, float duration, OnArrive onArriveAtPath, Action onMoveEnd) {
    StopMoving();
    start_ = character_->position();
    // Only the last point counts here, and onArriveAtPath is not called. The list must hold at
    // least one point.
    if (glm::distance(start_, targetPathPosList.back()) < MapActors::SameSpot) {
        character_->SetPosition(targetPathPosList.back());
        engine::Tweens::Interval(this, SecondsOnTheSpot).SetName(MoveTween).OnComplete(std::move(onMoveEnd));
        return;
    }

    move_ = {std::move(targetPathOrderList), std::move(targetPathPosList), {}, std::move(onArriveAtPath)};
    float length = 0;
    for (Vec3 from = start_; const Vec3& point : move_.points) {
        // The exchange yields the point before and moves `from` on. From x 0 to x 3, then 4 along
        // z, the distances become 3 and 7.
        length += glm::length(MapActors::Level(point - std::exchange(from, point)));
        move_.distances.push_back(length);
    }
    if (immediately) {
        // The full length lies past every distance, so this goes straight to the last point and
        // reports that one alone.
        OnUpdateMove(length);
        return onMoveEnd();
    }
    MapActors::TurnTowards(*character_, move_.points.front());
    engine::Tweens::FromTo(this, 0.f, length, duration, [this](float distance) { OnUpdateMove(distance); })
        .SetName(MoveTween)
        .OnComplete(std::move(onMoveEnd));
}

void StageMapCharacterMover::StopMoving() {
    targetPathIndex_ = 0;
    engine::Tween::Stop(this, MoveTween);
}

void StageMapCharacterMover::OnUpdateMove(float distance) {
    // Counts the points at or behind this distance. With distances 3 and 7, a value of 5 gives 1:
    // the second point is next, and the model stands 2 short of it.
    const size_t reached = std::ranges::upper_bound(move_.distances, distance) - move_.distances.begin();
    if (reached > targetPathIndex_) ArriveAt(reached - 1);
    if (reached == move_.points.size()) return;

    const Vec3 next = move_.points[reached];
    const Vec3 way = engine::Normalized(MapActors::Level(next - PointBefore(reached)));
    const Vec3 position = next - way * (move_.distances[reached] - distance);
    const auto ground = MapActors::FootingAt(engine::WithY(position, character_->position().y));
    character_->SetPosition(ground.point);
    character_->SetRotation(MapActors::Facing(way, ground.up));
}

void StageMapCharacterMover::ArriveAt(size_t index) {
    const Vec3 here = move_.points[index];
    const bool isLast = index + 1 == move_.points.size();
    character_->SetPosition(here);
    MapActors::TurnTowards(*character_, isLast ? here + (here - PointBefore(index)) : move_.points[index + 1]);
    targetPathIndex_ = index + 1;
    move_.onArriveAtPath(move_.orders[index]);
}
