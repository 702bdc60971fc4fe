// Turns a chapter's lobby map into the island that the stage part shows: has it built, tells its markers how far the
// player has come, leaves colliders only on the way and a few decorations, and stands the holders on it.
#pragma once

#include "lobby/stagemap/map/LobbyStageMapBlock.h"

struct DMap;

class StageMapBuilder : public Component {
public:
    using OnComplete = Delegate<void(Ref<Object> stageMap, StageBlocks stageBlockList)>;

    /// One build at a time. A map that cannot be read leads to the title, without `onComplete`.
    static void Build(Ref<Object> parent, const DMap& map, OnComplete onComplete);

private:
    void OnComplete_BuildStageMap(Ref<Object> stageMap);

    Ref<Object> parent_;
    OnComplete onComplete_;
};
