// Turns a chapter's lobby map into the island that the stage part shows: has it built, tells its markers how far the
// player has come, leaves only the stages and a few decorations touchable, and stands the holders on it.
#pragma once

#include "lobby/stagemap/map/LobbyStageMapBlock.h"

class BuilderChapterMap;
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
