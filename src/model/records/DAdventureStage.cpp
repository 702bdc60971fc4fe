/*
 * Fills a stage from two sources, the server's JSON and the stage's table row, and reads its
 * mission, whose goal type and direction share one signed number.
 */
#include "model/records/DAdventureStage.h"

#include "storage/tables/Tables.h"

using namespace Reading;

void DAdventureMission::UpdateByJson(const Dict& json) {
    int signedType = json["type"].AsInt();  // negative for a goal to stay below
    isGT = signedType >= 0;
    // A type of -4 becomes goal 4 with `isGT` false, so the result must not exceed `limit`.
    type = TYPE_ADVENTURE_MISSION{std::abs(signedType)};
    Require(json, "limit", limit);
    reward = DReward(json);
    Require(json, "clear", isClear);
}

void DAdventureStage::UpdateByJson(const Dict& json) {
    Read(json, "id", id);
    Read(json, "heart", heart);
    Read(json, "first", isFirst);
    Read(json, "score", score);
    Read(json, "time", time);
    Read(json, "star", star);
    Read(json, "starMission", starMission);
    Read(json, "mission", mission);
    Read(json, "reward", rewards);
    Read(json, "map", map);
    // Needs the `id` read above, and sets `gameMode` from the row; the server's mode is therefore
    // read after it.
    UpdateInfo();
    Read(json, "mode", gameMode);
}

void DAdventureStage::UpdateInfo() {
    RowStage row = TableStage::instance().GetInfo(id);
    chapterNo = row.chapterNo;
    chapterName = row.chapterName;
    stageNo = row.stageNo;
    gameMode = row.mode;
    icon = row.icon;
    clearRt = row.clearRt;
    desc = row.desc;
    descMission = row.descMission;
}
