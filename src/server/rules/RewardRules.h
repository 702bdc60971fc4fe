// The one way by which anything is granted to the player, and the lucky rewards that an ad would grant on top.
#pragma once

#include "server/rules/ServerRequest.h"

struct RewardTable;

namespace RewardRules {

/// Gives the reward as it was granted: a car or pet comes back as the unit it turned out to be, with "pid" and the
/// "bube" paid for a duplicate in `ext`. Types that the account has no place for grant nothing.
CReward AddReward(ServerRequest& request, const CReward& reward);
/// Grants so many draws from the table, and gives them as they were granted.
std::vector<CReward> AddDraws(ServerRequest& request, const RewardTable& table, int count);

/// Replaces the offer and lists it for the reply: a booster before a play and after a failed one, `granted` once more
/// after a clear, and nothing in other scenes.
List SetLuckyRewards(ServerRequest& request, TYPE_AD_SCENE scene, const std::vector<CReward>& granted = {});

}  // namespace RewardRules
