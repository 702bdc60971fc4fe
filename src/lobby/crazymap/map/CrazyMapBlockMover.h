// Sinks and lifts the five stones of the crazy island: those of its four stages, and the one with the chest.
#pragma once

#include "lobby/crazymap/map/CrazyMapBlock.h"

#include <vector>

class CrazyMapBlockMover : public Component {
public:
    /// For an island that has just been built. Every holder and the chest join the block that they stand on, and that
    /// block is taken out of the island.
    void Init(const std::vector<Ref<Object>>& holderList, Ref<Object> rewardObj,
              const std::vector<Ref<Object>>& mapBlockList, float bottomY);
    /// Destroys the stones, which do not go with their island.
    void Clear();

    // They end once, when the last stone has arrived.
    void MoveDownAll(Action onEnd);
    void MoveUpAll(Action onEnd);
    void MoveDownAllDirectly();

    static void Describe(auto& d) { d.Field("crazyMapBlock", &CrazyMapBlockMover::crazyMapBlock); }

    std::vector<Ref<CrazyMapBlock>> crazyMapBlock;  // by stage, the chest's last

private:
    struct MoveInfo {
        size_t block;
        float duration;  // seconds
        float delay;     // before the next one starts
    };
    static const MoveInfo Rise[];

    Routine SinkInTurn(Action onArrive);
    Routine RiseInTurn(Action onArrive);
};
