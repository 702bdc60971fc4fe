// The part of the balance that is packaged as "GameTable.bytes", copied into plain records once a run.
#pragma once

#include "server/Records.h"
#include "server/balance/Quests.h"
#include "storage/GameTable.h"

#include <map>

struct GameTables {
    /// From the file's working copy, which is renewed when the game expects another version than it last read.
    /// Throws `FormatError` when the file is missing, damaged or lacks something that every request needs.
    static GameTables LoadFB();

    /// Null for a number that is no type.
    const CQuestInfo* GetQuestInfo(QuestType type) const;

    std::optional<Zelkin::Mek::GameTable> GT;  // the simulated users are read from it on demand
    std::vector<CScore> SCORE_DATA;
    std::vector<CFieldItem> FIELD_ITEM_DATA;
    std::vector<CRewardCond> EVENT_REWARDS;
    std::map<TYPE_REWARD, CKeySetting> GAME_KEY_SETTINGS, ITEM_KEY_SETTINGS;
    std::vector<CReward> GATCHA_SLOT_1_REWARDS, GATCHA_SLOT_2_REWARDS, GATCHA_SLOT_3_REWARDS;
    std::vector<CReward> GATCHA_SLOT_101_REWARDS, GATCHA_SLOT_102_REWARDS, GATCHA_SLOT_103_REWARDS;
    std::vector<CProdPackBubeReward> PROD_PACK_BUBE_CAR_REWARDS, PROD_PACK_BUBE_PET_REWARDS;
    CQuestInfo QUEST_1, QUEST_2, QUEST_3, QUEST_5, QUEST_6;
    std::vector<CAdventureStage> ADV_STAGES;          // by stage less one
    std::vector<CCrazyChapter> CRA_CHAPTERS;          // by chapter less one
    std::map<int, CUnitSkill> CAR_POTS;               // by car
    std::map<int, CUnitSkill> PET_GROUP_LEVEL5_POTS;  // by group
    std::map<int, CCarStat> CAR_STATS;
    std::map<int, CPetStat> PET_STATS;

    // Shared by all the replies that carry them.
    List EVENT_REWARDS_JSON, FIELD_ITEM_DATA_JSON, SCORE_DATA_JSON, SPIN_REWARDS_JSON;
};
