// A quest or achievement with the player's progress in it.
#pragma once

#include "model/enums/Progress.h"
#include "model/records/DReward.h"

struct DQuest {
    DQuest(int id, TYPE_QUEST_STATUS status) : id(id), status(status) {}
    explicit DQuest(const Dict& json) { Init(json); }

    void Init(const Dict& json);
    void UpdateProgress();
    /// Takes its status, and its score and limit where it has them.
    void CopyFrom(const DQuest& other);

    int id = 0;
    TYPE_QUEST_STATUS status = TYPE_QUEST_STATUS::open;
    int score = -1;      // -1: not sent
    int limit = -1;      // the score to reach
    float progress = 0;  // not held to 0..1, and not finite for a limit of 0: a bar has to clamp it

    // Injected by the quest table
    int questType = 0;
    int order = 0;
    std::string name;
    DReward reward;
    std::string qid;  // the achievement's id at the game service; empty when it is none there
};
