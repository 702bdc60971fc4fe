#include "server/balance/Units.h"

#include "model/enums/Abilities.h"
#include "model/enums/Play.h"

#include <algorithm>
#include <array>

namespace Balance {
namespace {

using Param = TYPE_ABILITY_PARAM;
using Item = TYPE_ITEM;
using Recharge = TYPE_ABILITY_RECHARGE;
using enum TYPE_ABILITY_USE;
using enum TYPE_ABILITY_PARAM;

constexpr CUnitSkill Change(Param param, float by) {
    return {.t1 = static_cast<int>(TYPE_ABILITY_ACTION::changeParam), .t2 = static_cast<int>(param), .p1 = by};
}

constexpr CUnitSkill BoxesHold(Item item) {
    return Change(randomItemResult, static_cast<float>(item));
}

constexpr CUnitSkill Give(Item item, float p1, int p2, TYPE_ABILITY_USE use, Recharge recharge, int rp) {
    return {.ut = static_cast<int>(use),
            .rt = static_cast<int>(recharge),
            .rp = rp,
            .t1 = static_cast<int>(TYPE_ABILITY_ACTION::instantItem),
            .t2 = static_cast<int>(item),
            .p1 = p1,
            .p2 = p2};
}

/// A car with two skills has two rows.
constexpr std::pair<int, CUnitSkill> OwnSkills[] = {
    {2, Change(magnet, 2.5f)},
    {3, Change(reviveProb, 0.35f)},
    {4, Change(incrEnergy, 0.35f)},
    {5, Change(jumpCount, 1)},
    {5, Change(jump, -0.15f)},
    {7, Give(Item::score2x, 1, 3, click, Recharge::count, 1)},
    {8, Give(Item::magnet, 5, 6, click, Recharge::time, 1)},
    {9, Give(Item::battery, 1, 2, click, Recharge::count, 1)},
    {12, Give(Item::score2x, 1, 3, auto_, Recharge::comboCount, 8)},
    {13, Give(Item::magnet, 5, 6, auto_, Recharge::comboCount, 8)},
    {14, Give(Item::shield, 1, 0, auto_, Recharge::comboCount, 8)},
    {15, Give(Item::shield, 2, 0, auto_, Recharge::heartRemain, 2)},
    {17, Give(Item::score2x, 1, 3, auto_, Recharge::comboCount, 8)},
    {18, Give(Item::magnet, 5, 6, auto_, Recharge::comboCount, 8)},
    {19, Give(Item::shield, 1, 0, auto_, Recharge::comboCount, 8)},
    {20, Change(incrEnergyStart, -2)},
    {22, Give(Item::score2x, 1, 3, click, Recharge::count, 1)},
    {23, Give(Item::magnet, 5, 6, click, Recharge::time, 1)},
    {24, Give(Item::shield, 1, 0, click, Recharge::count, 1)},
    {27, BoxesHold(Item::score2x)},
    {28, BoxesHold(Item::magnet)},
    {29, BoxesHold(Item::battery)},
    {30, BoxesHold(Item::fever)},
    {32, Change(magnet, 2.5f)},
    {33, Change(reviveProb, 0.35f)},
    {34, Change(incrEnergy, 0.35f)},
    {35, Change(energyScoreIncr, 40000)},
    {37, Change(incrFeverSpeed, 0.2f)},
    {38, Give(Item::randomBooster, 1, 0, auto_, Recharge::comboCount, 8)},
    {39, Give(Item::giant, 1, 6, click, Recharge::count, 1)},
    {40, Change(incrLevelBoosterFever, 9)},
    {41, Change(incrEnergyStart, -2)},
    {41, Change(incrFeverTime, 0.5f)},
    {42, Give(Item::fever, 1, 0, auto_, Recharge::heartRemain, 2)},
    {43, Change(randomItemFailProb, 1)},
    {44, Change(incrLevelBoosterEnergy, 2)},
    {45, Change(incrLevelBoosterCombo, 2)},
    {46, Change(incrFeverTime, 0.5f)},
    {48, Give(Item::score2x, 1, 3, auto_, Recharge::comboMax, 7)},
    {49, Give(Item::magnet, 5, 6, auto_, Recharge::comboMax, 7)},
    {50, Give(Item::battery, 1, 2, auto_, Recharge::comboMax, 9)},
    {51, Give(Item::fever, 1, 0, auto_, Recharge::comboMax, 9)},
    {52, Give(Item::fever, 1, 0, auto_, Recharge::comboFail, 3)},
    {53, Give(Item::giant, 1, 6, auto_, Recharge::heartRemain, 2)},
    {54, BoxesHold(Item::giant)},
    {55, Give(Item::randomBooster, 1, 0, auto_, Recharge::comboFail, 3)},
    {56, Give(Item::giant, 1, 6, auto_, Recharge::comboMax, 7)},
    {65, Give(Item::randomBooster, 1, 0, auto_, Recharge::comboMax, 7)},
    {66, Give(Item::battery, 1, 2, auto_, Recharge::comboCount, 10)},
    {67, Give(Item::randomBooster, 1, 0, auto_, Recharge::comboMax, 7)},
    {68, Give(Item::randomBooster, 1, 0, auto_, Recharge::comboMax, 7)},
    {69, Give(Item::randomBooster, 1, 0, auto_, Recharge::comboMax, 7)},
};

/// What a group's skill changes its parameter by at levels 1 to 5.
constexpr std::pair<Param, std::array<float, 5>> Ladders[] = {
    {magnet, {0.5f, 1, 1.5f, 2, 2.5f}},
    {finalScore, {0.02f, 0.03f, 0.05f, 0.07f, 0.1f}},
    {jump, {0.02f, 0.03f, 0.05f, 0.07f, 0.1f}},
    {comboSpeed, {0.02f, 0.03f, 0.05f, 0.07f, 0.1f}},
    {speed, {0.01f, 0.02f, 0.03f, 0.04f, 0.05f}},
    {actionScale, {0.07f, 0.1f, 0.15f, 0.2f, 0.25f}},
    {actionPerfect, {0.07f, 0.1f, 0.15f, 0.2f, 0.25f}},
    {obsIgnore, {0.07f, 0.1f, 0.15f, 0.2f, 0.25f}},
    {incrFeverTime, {0.07f, 0.1f, 0.15f, 0.2f, 0.25f}},
    {incrFeverSpeed, {0.02f, 0.03f}},  // only ever a second skill
    {actionPenalty, {-0.5f, -0.6f, -0.7f, -0.8f, -0.9f}},
    {reviveProb, {0.15f, 0.2f, 0.25f, 0.3f, 0.35f}},
    {incrEnergyStartProb, {0.15f, 0.2f, 0.25f, 0.3f, 0.35f}},
};
constexpr int LadderLength = 5;
constexpr int OwnedForReward = 4;

struct Group {
    int id;
    std::initializer_list<int> members;  // in the order of the levels
    int reward;
    Param skill;
    Param secondSkill;  // starts up its own ladder when the first has reached the top
};

constexpr Group CarGroups[] = {
    {1, {1, 2, 3, 4, 5, 37, 52}, 5, magnet, incrFeverTime},
    {2, {6, 7, 8, 9, 39, 10, 44}, 10, obsIgnore, incrFeverTime},
    {3, {11, 12, 13, 14, 42, 15, 53}, 15, obsIgnore, incrFeverSpeed},
    {4, {16, 17, 18, 19, 20, 38, 46}, 20, magnet, incrFeverSpeed},
    {5, {21, 22, 23, 24, 25, 41, 45}, 25, actionScale, incrFeverTime},
    {6, {26, 27, 28, 29, 30, 40, 54}, 30, finalScore, incrFeverTime},
    {7, {31, 32, 33, 34, 35, 43, 55}, 35, actionScale, incrFeverSpeed},
    {8, {47, 48, 49, 50, 51, 56}, 51, incrFeverTime, incrFeverSpeed},
    {9, {65, 66, 67, 68, 69}, 69, incrFeverTime},
};

constexpr Group PetGroups[] = {
    {1, {1, 2, 46, 78, 61}, 61, magnet},
    {2, {4, 5, 47, 62, 77}, 77, finalScore},
    {3, {69, 3, 70, 71, 72}, 72, actionScale},
    {4, {6, 73, 74, 75, 76}, 76, actionPenalty},
    {5, {7, 80, 81, 82, 83}, 83, jump},
    {6, {8, 84, 85, 86, 87}, 87, speed},
    {7, {9, 10, 88, 89, 90}, 90, actionPerfect},
    {8, {93, 94, 11, 92, 91}, 91, obsIgnore},
    {9, {13, 100, 101, 102, 103}, 103, comboSpeed},
    {10, {14, 98, 99, 15, 48}, 48, speed},
    {11, {16, 49, 198, 199, 200}, 200, speed},
    {12, {79, 12, 95, 96, 97}, 97, magnet},
    {13, {119, 17, 120, 121, 122}, 122, finalScore},
    {14, {18, 115, 116, 117, 118}, 118, actionScale},
    {15, {19, 108, 109, 110, 50}, 50, actionPenalty},
    {16, {20, 111, 112, 113, 114}, 114, jump},
    {17, {21, 104, 105, 106, 107}, 107, speed},
    {18, {}, 141},
    {19, {}, 193},
    {20, {24, 136, 51, 137, 138}, 138, comboSpeed},
    {21, {25, 133, 134, 135, 63}, 63, reviveProb},
    {22, {}, 129},
    {23, {52, 123, 27, 124, 125}, 125, magnet},
    {24, {28, 130, 53, 131, 132}, 132, finalScore},
    {25, {29, 142, 54, 144, 143}, 143, incrEnergyStartProb},
    {26, {30, 157, 158, 159, 64}, 64, actionPenalty},
    {27, {31, 154, 55, 155, 156}, 156, jump},
    {28, {32, 145, 146, 147, 148}, 148, speed},
    {29, {33, 149, 56, 150, 65}, 65, actionPerfect},
    {30, {34, 151, 152, 153, 66}, 66, obsIgnore},
    {31, {35, 173, 174, 175, 176}, 176, comboSpeed},
    {32, {36, 57, 170, 171, 172}, 172, reviveProb},
    {33, {37, 160, 161, 162, 163}, 163, actionScale},
    {34, {}, 169},
    {35, {39, 166, 60, 164, 167}, 167, finalScore},
    {36, {195, 40, 194, 196, 197}, 197, reviveProb},
    {37, {42, 187, 188, 189, 190}, 190, jump},
    {38, {186, 43, 184, 201, 185}, 185, actionPenalty},
    {39, {44, 182, 67, 181, 183}, 183, obsIgnore},
    {40, {45, 178, 177, 179, 180}, 180, comboSpeed},
};

CUnitSkill SkillAt(Param param, int level) {
    const auto ladder = std::ranges::find_if(Ladders, [&](const auto& row) { return row.first == param; });
    return Change(param, ladder->second.at(level - 1));
}

std::vector<int> ByLevel(const Group& group) {
    return group.members;
}

std::vector<int> ById(const Group& group) {
    std::vector<int> members = group.members;
    std::ranges::sort(members);
    return members;
}

std::vector<CUnitSkillSet> CarSkills(const Group& group) {
    std::vector<CUnitSkillSet> levels;
    for (int level = 1; level <= std::ssize(group.members); ++level) {
        if (level <= LadderLength) {
            levels.push_back({1, SkillAt(group.skill, level)});
        } else {
            levels.push_back({2, SkillAt(group.skill, LadderLength), SkillAt(group.secondSkill, level - LadderLength)});
        }
    }
    return levels;
}

std::vector<CUnitSkill> PetSkills(const Group& group) {
    std::vector<CUnitSkill> levels;
    for (int level = 1; level <= LadderLength; ++level) levels.push_back(SkillAt(group.skill, level));
    return levels;
}

/// One column of the groups that have members, made at first use.
template <const auto& groups, auto column>
const auto& Column() {
    static const auto byGroup = [] {
        std::map<int, decltype(column(groups[0]))> rows;
        for (const Group& group : groups) {
            if (group.members.size() > 0) rows[group.id] = column(group);
        }
        return rows;
    }();
    return byGroup;
}

std::map<int, CRewardCond> Rewards(const auto& groups, TYPE_REWARD kind) {
    std::map<int, CRewardCond> rewards;
    for (const Group& group : groups) rewards[group.id] = {kind, group.reward, 1, OwnedForReward};
    return rewards;
}

}  // namespace

const std::map<int, CUnitSkillSet>& CAR_SKILLS() {
    static const auto byCar = [] {
        std::map<int, CUnitSkillSet> sets;
        for (const auto& [car, skill] : OwnSkills) {
            CUnitSkillSet& set = sets[car];
            (set.count++ == 0 ? set.sab1 : set.sab2) = skill;
        }
        return sets;
    }();
    return byCar;
}

const std::map<int, std::vector<int>>& CAR_GROUPS() {
    return Column<CarGroups, ById>();
}

const std::map<int, std::vector<int>>& CAR_GROUPS_ORDERED() {
    return Column<CarGroups, ByLevel>();
}

const std::map<int, std::vector<CUnitSkillSet>>& CAR_GROUP_SKILLS() {
    return Column<CarGroups, CarSkills>();
}

const std::map<int, CRewardCond>& CAR_GROUP_REWARDS() {
    static const auto rewards = Rewards(CarGroups, TYPE_REWARD::car);
    return rewards;
}

const std::map<int, std::vector<int>>& PET_GROUPS() {
    return Column<PetGroups, ById>();
}

const std::map<int, std::vector<int>>& PET_GROUPS_ORDERED() {
    return Column<PetGroups, ByLevel>();
}

const std::map<int, std::vector<CUnitSkill>>& PET_GROUP_SKILLS() {
    return Column<PetGroups, PetSkills>();
}

const std::map<int, CRewardCond>& PET_GROUP_REWARDS() {
    static const auto rewards = Rewards(PetGroups, TYPE_REWARD::pet);
    return rewards;
}

}  // namespace Balance
