// The plain records that the server's balance data is made of, and the dictionaries they become in replies.
#pragma once

#include "Common.h"
#include "engine/base/Describe.h"
#include "model/enums/Economy.h"

#include <optional>
#include <string>
#include <vector>

/// Copies share `ext`.
struct CReward {
    /// Members that are missing give 0; "ext" is not read.
    static CReward FromJson(const Dict& json);
    Dict ToJson() const;
    CReward Clone() const { return *this; }
    bool operator==(const CReward&) const = default;

    static void Describe(auto& d) {
        d.Field("rt", &CReward::rt);
        d.Field("rp", &CReward::rp);
        d.Field("ra", &CReward::ra);
    }

    TYPE_REWARD rt{};
    int rp = 0;               // the id of a car or pet, or the grade of one that is still to be drawn
    int ra = 0;               // amount
    std::optional<Dict> ext;  // what a granted car or pet turned out to be; never stored
};

struct CRewardCond {
    CReward ToReward() const { return {rt, rp, ra}; }
    Dict ToJson() const;

    TYPE_REWARD rt{};
    int rp = 0;
    int ra = 0;
    int cond = 0;  // the event progress, or the number of collected units, that it takes
};

struct CFieldItem {
    Dict ToJson() const { return {{"id", id}, {"r", r}, {"d", d}}; }

    int id = 0;  // TYPE_ITEM
    int r = 0;   // weight among the field items
    int d = 0;   // duration
};

struct CScore {
    Dict ToJson() const { return {{"id", id}, {"sa", sa}}; }

    int id = 0;  // TYPE_SCORE
    int sa = 0;  // points
};

/// What the play builds an ability from.
struct CUnitSkill {
    /// Without `all`, those of the last four values that are 0 are left out.
    Dict ToJson(bool all) const;

    int ut = 0;  // how it is used
    int rt = 0;  // how it recharges
    int rp = 0;  // the recharge's parameter
    int t1 = 0;  // the action
    int t2 = 0;  // the parameter or the item that it acts on
    float p1 = 0;
    int p2 = 0;
};

struct CUnitSkillSet {
    int count = 0;  // how many of the two are set
    CUnitSkill sab1;
    CUnitSkill sab2;
};

struct CCarStat {
    Dict ToJson() const;

    int pid = 0;
    int mid = 0;  // model
    int group = 0;
    int grade = 0;
    int spd = 83;
    int acc = 45;
    int fuel = 6;
    std::vector<float> gear{1.1f, 1.0f, 0.8f, 0.6f, 0.5f};
    std::vector<float> penalty{0.3f, 0.0f, 0.0f};
    float feverSpd = 3.33f;
    float feverAcc = 5;
    float feverDur = 3;
    float feverRT = 3;
    float feverRP = 10;
};

struct CPetStat {
    Dict ToJson() const { return {{"pid", pid}, {"mid", mid}, {"group", group}, {"grade", grade}}; }

    int pid = 0;
    int mid = 0;  // model
    int group = 0;
    int grade = 0;
};

/// How a kind of key grows back: `incr` of them every `regen` seconds, up to `max`.
struct CKeySetting {
    TYPE_REWARD type{};
    int max = 0;
    int incr = 0;
    int regen = 0;
};

struct CAdventureStage {
    CAdventureStage(int m, int s1, int s2, int s3, int rt, int rp, int ra, int mt, int mp, int mrt1, int mrp1, int mra1,
                    int mrt2, int mrp2, int mra2);

    CReward lobbyReward() const { return {TYPE_REWARD{rt}, rp, ra}; }
    CReward firstMissionReward() const { return {TYPE_REWARD{mrt1}, mrp1, mra1}; }
    CReward laterMissionReward() const { return {TYPE_REWARD{mrt2}, mrp2, mra2}; }

    int m;           // map
    int s1, s2, s3;  // the scores for one, two and three stars
    int rt, rp, ra;
    int mt, mp;  // the mission's kind (1 and 4 are kept negated) and its limit
    int mrt1, mrp1, mra1;
    int mrt2, mrp2, mra2;
};

struct CCrazyChapter {
    CReward firstReward() const { return {TYPE_REWARD{rt1}, rp1, ra1}; }
    CReward laterReward() const { return {TYPE_REWARD{rt2}, rp2, ra2}; }

    int ut = 0, up = 0;                  // how it is unlocked: by `up` stars
    int m = 0;                           // lobby map
    int s1 = 0, s2 = 0, s3 = 0, s4 = 0;  // the maps of its four steps
    int rt1 = 0, rp1 = 0, ra1 = 0;       // for the first clear
    int rt2 = 0, rp2 = 0, ra2 = 0;       // for every later one
};

/// A car or pet on sale for bubes.
struct CProdPackBubeReward {
    Dict ToReward(TYPE_REWARD type) const { return CReward{type, rp, 1}.ToJson(); }

    std::string name;
    int price = 0;
    int rp = 0;  // the unit's id
};

/// A ladder of quests; the three lists run side by side.
struct CQuestInfo {
    std::vector<int> ids;
    std::vector<int> limits;
    std::vector<CReward> rewards;
};

/// The list of the records' `ToJson`.
List ToJsonList(const auto& records) {
    List list;
    for (const auto& record : records) list.Add(record.ToJson());
    return list;
}
