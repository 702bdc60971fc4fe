// The collections of cars and pets: who belongs to which group, the skill that a group gives at each level (the number
// of its members owned), the unit that can be claimed for it, and the cars' own skills.
#pragma once

#include "server/Records.h"

#include <algorithm>
#include <map>

namespace Balance {

/// By car id. Ten cars have none.
const std::map<int, CUnitSkillSet>& CAR_SKILLS();

// By group. Skills are listed by level less one; an "ordered" group has its members in the order of the levels.
const std::map<int, std::vector<int>>& CAR_GROUPS();
const std::map<int, std::vector<int>>& CAR_GROUPS_ORDERED();
const std::map<int, std::vector<CUnitSkillSet>>& CAR_GROUP_SKILLS();
const std::map<int, CRewardCond>& CAR_GROUP_REWARDS();

const std::map<int, std::vector<int>>& PET_GROUPS();
const std::map<int, std::vector<int>>& PET_GROUPS_ORDERED();
const std::map<int, std::vector<CUnitSkill>>& PET_GROUP_SKILLS();
/// Also has the four groups that have no members.
const std::map<int, CRewardCond>& PET_GROUP_REWARDS();

/// A group's level.
inline int CountOwned(const std::vector<int>& group, const std::vector<int>& owned) {
    const auto isOwned = [&](int member) { return std::ranges::find(owned, member) != owned.end(); };
    return static_cast<int>(std::ranges::count_if(group, isOwned));
}

}  // namespace Balance
