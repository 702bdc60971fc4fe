// How far the player has come on each ladder of quests, and which quests are shown, cleared and claimed.
#pragma once

#include "server/balance/Quests.h"

#include <vector>

struct UQuestStatusData {
    bool isClaimable() const { return clear == 1 && close != 1; }

    static void Describe(auto& d) {
        d.Field("id", &UQuestStatusData::id);
        d.Field("clear", &UQuestStatusData::clear);
        d.Field("close", &UQuestStatusData::close);
    }

    int id = 0;
    int clear = 0;  // 1: its limit has been reached
    int close = 0;  // 1: its reward has been claimed
};

struct UQuestData {
    static UQuestData Create() { return {}; }

    // A type without a counter reads 0.
    int GetScore(QuestType type) const;
    /// Gives the new score.
    int IncrScore(QuestType type, int amount);

    /// Null for a quest that is not shown yet.
    UQuestStatusData* GetStatus(int questId);

    static void Describe(auto& d) {
        d.Field("progAdvClear", &UQuestData::progAdvClear);
        d.Field("progUnitCarGet", &UQuestData::progUnitCarGet);
        d.Field("progUnitPetGet", &UQuestData::progUnitPetGet);
        d.Field("progCraClear", &UQuestData::progCraClear);
        d.Field("progStarTotal", &UQuestData::progStarTotal);
        d.Field("items", &UQuestData::items);
    }

    int progAdvClear = 0;
    int progUnitCarGet = 0;
    int progUnitPetGet = 0;
    int progCraClear = 0;
    int progStarTotal = 0;
    std::vector<UQuestStatusData> items;  // in the order in which they were first shown
};
