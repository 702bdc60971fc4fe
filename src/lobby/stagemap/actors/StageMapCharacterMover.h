// Drives a model along points of a map's path at an even speed, over whatever ground has a collider. The car and the
// pumpkin each have one.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

#include <vector>

class StageMapCharacterMover : public Component {
public:
    using OnArrive = Delegate<void(int pathOrder)>;

    /// Stands the model on that point of the path, counted from 1, looking along it.
    void Init(Ref<Object> character, int curPathOrder, const std::vector<Vec3>& allPathPosList);
    /// A move that is under way goes on with the new model.
    void ChangeCharacter(Ref<Object> character) { character_ = character; }

    /// Replaces a move that is under way, whose end is then never reported. Of several points that one frame passes,
    /// only the last is reported.
    void Move(std::vector<int> targetPathOrderList, std::vector<Vec3> targetPathPosList, bool immediately,
              float duration, OnArrive onArriveAtPath, Action onMoveEnd);
    void StopMoving();

private:
    struct MoveParam {
        std::vector<int> orders;
        std::vector<Vec3> points;
        std::vector<float> distances;  // of each point, along the way and without its climbs
        OnArrive onArriveAtPath;
    };

    void OnUpdateMove(float distance);
    void ArriveAt(size_t index);
    Vec3 PointBefore(size_t index) const { return index > 0 ? move_.points[index - 1] : start_; }

    Ref<Object> character_;
    MoveParam move_;
    size_t targetPathIndex_ = 0;  // the next point to reach
    Vec3 start_{0};
};
