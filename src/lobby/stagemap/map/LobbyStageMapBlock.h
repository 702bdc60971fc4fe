// What a lobby map knows of one of its markers once it is built for this player. It stands on a child of the marker,
// and what belongs to the stage, such as its present, hangs below it.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"

#include <vector>

class LobbyStageMapBlock : public Component {
public:
    void Init(int stageID, int pathOrder, bool usable, bool reward = false) {
        StageID = stageID;
        PathOrder = pathOrder;
        Usable = usable;
        Reward = reward;
    }

    /// What the points of a map's path are sorted and found by.
    static int PathKey(int pathOrder, int stageID) { return pathOrder != 0 ? pathOrder : stageID; }
    int pathKey() const { return PathKey(PathOrder, StageID); }

    int StageID = 0;      // 0 for a plain point of the path
    int PathOrder = 0;    // from 1; 0 when the marker gives none
    bool Usable = false;  // the player has reached it
    bool Reward = false;
};

/// Those that are stages, in the order of their ids.
using StageBlocks = std::vector<Ref<LobbyStageMapBlock>>;
