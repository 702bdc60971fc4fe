// The rows of the game database. Each describes the columns that are read for it. Fields that end in "Key" hold a
// localisation key, resolved each time it is asked for; all other texts for the player are resolved when the row is
// read.
#pragma once

#include "core/text/Localization2.h"
#include "model/enums/Play.h"

#include <string>
#include <vector>

struct RowUnit {
    static void Describe(auto& d) {
        d.Field("mid", &RowUnit::mid);
        d.Field("order_key", &RowUnit::order);
        d.Field("group_id", &RowUnit::group);
        d.Field("grade", &RowUnit::grade);
        d.Field("is_reward", &RowUnit::isReward);
        d.Field("name", &RowUnit::name);
        d.Field("desc_long", &RowUnit::descLong);
        d.Field("desc_short", &RowUnit::descShort);
        d.Field("desc_get", &RowUnit::descGet);
    }

    int pid = 0;
    int mid = 0;
    int grade = 0;
    int group = 0;
    bool isReward = false;
    int order = 0;
    std::string name;
    std::string descLong;
    std::string descShort;
    std::string descGet;
};

struct RowPet : RowUnit {};

struct RowCar : RowUnit {
    static void Describe(auto& d) {
        RowUnit::Describe(d);
        d.Field("ab_icon", &RowCar::abIcon);
    }

    std::string abIcon;
    int scoreItemId = 1;  // `mid`, when the car has a row
};

struct RowCard {
    static void Describe(auto& d) { d.Field("pid", &RowCard::pid); }

    int pid = 0;
};

struct RowCardCar : RowCard {};
struct RowCardPet : RowCard {};

struct RowCollection {
    static void Describe(auto& d) {
        d.Field("group_id", &RowCollection::group);
        d.Field("units", &RowCollection::unitsText);
        d.Field("cond", &RowCollection::cond);
        d.Field("name", &RowCollection::nameKey);
        d.Field("desc", &RowCollection::descKey);
    }

    std::string name() const { return Localization2::Get(nameKey); }
    std::string desc() const { return Localization2::Get(descKey); }

    int group = 0;
    std::string unitsText;
    std::vector<int> units;  // read from `unitsText`
    int cond = 0;
    std::string nameKey;
    std::string descKey;
};

struct RowCollectionSkill {
    static void Describe(auto& d) {
        d.Field("group_id", &RowCollectionSkill::group);
        d.Field("level", &RowCollectionSkill::level);
        d.Field("icon1", &RowCollectionSkill::icon1);
        d.Field("desc1", &RowCollectionSkill::desc1Key);
        d.Field("show1", &RowCollectionSkill::show1);
        d.Field("icon2", &RowCollectionSkill::icon2);
        d.Field("desc2", &RowCollectionSkill::desc2Key);
        d.Field("show2", &RowCollectionSkill::show2);
    }

    std::string desc1() const { return Localization2::Get(desc1Key); }
    std::string desc2() const { return Localization2::Get(desc2Key); }

    int group = 0;
    int level = 0;
    std::string icon1;
    std::string desc1Key;
    bool show1 = false;
    std::string icon2;
    std::string desc2Key;
    bool show2 = false;
};

struct RowCrazyChapter {
    static void Describe(auto& d) {
        d.Field("id", &RowCrazyChapter::id);
        d.Field("name", &RowCrazyChapter::nameKey);
        d.Field("ut", &RowCrazyChapter::unlockType);
        d.Field("up", &RowCrazyChapter::unlockParam);
    }

    std::string name() const { return Localization2::Get(nameKey); }

    int id = 0;
    std::string nameKey;
    int unlockType = 0;
    int unlockParam = 0;
};

struct RowEventType {
    static void Describe(auto& d) {
        d.Field("id", &RowEventType::id);
        d.Field("name", &RowEventType::nameKey);
        d.Field("cond", &RowEventType::condKey);
    }

    std::string name() const { return Localization2::Get(nameKey); }
    std::string cond() const { return Localization2::Get(condKey); }

    int id = 0;
    std::string nameKey;
    std::string condKey;
};

struct RowQuest {
    static void Describe(auto& d) {
        d.Field("id", &RowQuest::id);
        d.Field("quest_type", &RowQuest::questType);
        d.Field("order_key", &RowQuest::order);
        d.Field("name", &RowQuest::name);
        d.Field("reward_type", &RowQuest::rewardType);
        d.Field("reward_param", &RowQuest::rewardParam);
        d.Field("reward_amount", &RowQuest::rewardAmount);
        d.Field("qc_aos", &RowQuest::qid);
    }

    int id = 0;
    int questType = 0;
    int order = 0;
    std::string name;
    int rewardType = 0;
    int rewardParam = 0;
    int rewardAmount = 0;
    std::string qid;  // the achievement's id on the game service
};

struct RowRaceLeague {
    static void Describe(auto& d) {
        d.Field("id", &RowRaceLeague::id);
        d.Field("name", &RowRaceLeague::nameKey);
        d.Field("icon", &RowRaceLeague::icon);
    }

    std::string name() const { return Localization2::Get(nameKey); }

    int id = 0;
    std::string nameKey;
    std::string icon;
};

struct RowRaceReward {
    static void Describe(auto& d) {
        d.Field("id", &RowRaceReward::id);
        d.Field("name", &RowRaceReward::nameKey);
        d.Field("reward_type", &RowRaceReward::rewardType);
        d.Field("reward_param", &RowRaceReward::rewardParam);
        d.Field("reward_amount", &RowRaceReward::rewardAmount);
    }

    std::string name() const { return Localization2::Get(nameKey); }

    int id = 0;
    std::string nameKey;
    int rewardType = 0;
    int rewardParam = 0;
    int rewardAmount = 0;
};

struct RowRewardType {
    static void Describe(auto& d) {
        d.Field("id", &RowRewardType::id);
        d.Field("name", &RowRewardType::nameKey);
        d.Field("desc", &RowRewardType::descKey);
        d.Field("icon", &RowRewardType::icon);
    }

    std::string name() const { return Localization2::Get(nameKey); }
    std::string desc() const { return Localization2::Get(descKey); }

    int id = 0;
    std::string nameKey;
    std::string descKey;
    std::string icon;
};

struct RowStage {
    static void Describe(auto& d) {
        d.Field("chapter_no", &RowStage::chapterNo);
        d.Field("stage_no", &RowStage::stageNo);
        d.Field("mode", &RowStage::mode);
        d.Field("icon", &RowStage::icon);
        d.Field("clear_rt", &RowStage::clearRt);
        d.Field("desc", &RowStage::desc);
        d.Field("desc_mission", &RowStage::descMission);
    }

    int id = 0;
    int chapterNo = 0;
    int stageNo = 0;
    std::string chapterName;
    std::string chapterDesc;
    TYPE_GAME_MODE mode{};
    int icon = 0;
    int clearRt = 0;
    std::string desc;
    std::string descMission;
};

struct RowStageChapter {
    static void Describe(auto& d) {
        d.Field("name", &RowStageChapter::chapterName);
        d.Field("desc", &RowStageChapter::chapterDesc);
    }

    int id = 0;
    std::string chapterName;
    std::string chapterDesc;  // as stored
    int bundle = 0;           // the description read as a number, 0 when it is none
};
