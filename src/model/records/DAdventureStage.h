// One stage of the adventure: what the game database says of it, and what the server adds before and after a run.
#pragma once

#include "model/CheckedPtr.h"
#include "model/enums/Play.h"
#include "model/records/DMap.h"
#include "model/records/DReward.h"

/// A stage's optional goal.
struct DAdventureMission {
    DAdventureMission() = default;
    explicit DAdventureMission(const Dict& json) { UpdateByJson(json); }

    void UpdateByJson(const Dict& json);

    TYPE_ADVENTURE_MISSION type = TYPE_ADVENTURE_MISSION::none;
    bool isGT = false;  // reach at least `limit`; otherwise stay at or below it
    int limit = 0;
    DReward reward;
    bool isClear = false;  // in an earlier run
};

struct DAdventureStage {
    explicit DAdventureStage(int id) : id(id) { UpdateInfo(); }

    void UpdateByJson(const Dict& json);
    /// Reads the stage's row of the database.
    void UpdateInfo();

    int id = 0;  // from 1, over all chapters

    // From the server
    int heart = 0;
    bool isFirst = false;  // no result is stored yet
    int score = 0;         // the best
    float time = 0;        // the best, in milliseconds
    int star = 0;
    std::vector<int> starMission;  // the scores that earn one, two and three stars
    CheckedPtr<DAdventureMission> mission;
    std::vector<DReward> rewards;
    CheckedPtr<DMap> map;

    // From the database
    int chapterNo = 0;
    std::string chapterName;
    int stageNo = 0;            // within the chapter
    TYPE_GAME_MODE gameMode{};  // the server may overrule it
    int icon = 0;
    int clearRt = 0;  // the reward type that the lobby map shows for the first clear; 0: none
    std::string desc, descMission;
};
