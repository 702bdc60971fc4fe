/*
 * Lets the members' points grow in whole steps up to the present or the end of the week. In
 * raceSimulated stands the time up to which this has been done, and 0 there asks for a head start
 * instead. Simulating clears raceRankSorted; GetSortedLeagueMembers sets it again and writes the
 * places.
 */
#include "server/rules/races/LeagueSimulation.h"

#include "core/numbers/MathUtil.h"
#include "server/balance/Basics.h"
#include "server/balance/Races.h"
#include "server/state/Counting.h"

#include <cmath>
#include <numeric>
#include <ranges>

namespace LeagueRules {
namespace {

using Balance::LEAGUE_SIM_DURATION;
using Zelkin::MathUtil::RandomBool;
using Zelkin::MathUtil::RandomRange;

/// The higher the league, the keener its members.
void MaybeRace(CRaceUser& member, int league) {
    constexpr auto& Weights = Balance::LEAGUE_SIM_SCORE_WEIGHTS;
    constexpr int WeightSum = std::accumulate(Weights.begin(), Weights.end(), 0);
    if (!RandomBool(Balance::LEAGUE_SIM_UPDATE_SCORE_PROBS.at(league - 1))) return;
    // The weights choose a place, which is then the index of its points.
    const int place = Zelkin::MathUtil::RandomChoice(Weights, WeightSum);
    member.racScore = ClampedSum(member.racScore, Balance::RACE_SCORES[place]);
}

void MaybeGetOn(CRaceUser& member) {
    if (!RandomBool(Balance::LEAGUE_SIM_UPDATE_STAT_PROB)) return;
    member.stage = std::clamp(ClampedSum(member.stage, RandomRange(1, 3)), 0, Balance::LAST_STAGE);
    // Drawn for the new stage, at one to three stars per stage; max keeps a low draw from taking
    // stars away.
    member.stars = std::max(member.stars, RandomRange(member.stage, 3 * member.stage));
}

void _SimulateLeagueUsers(UAccountData& account) {
    for (CRaceUser& member : account.raceUsers) {
        MaybeGetOn(member);
        MaybeRace(member, account.league);
    }
    account.raceRankSorted = false;
}

/// A week never begins with an empty table.
void GiveHeadStart(UAccountData& account, int start, int now) {
    // For a week just made this is 600 seconds, or five steps of two minutes.
    const int steps = static_cast<int>(std::nearbyint((static_cast<double>(now) - start) / LEAGUE_SIM_DURATION));
    // Kept at 1 or above, since 0 would bring another head start, which wipes the points.
    account.raceSimulated = std::max(1, ClampedSum(start, std::int64_t{steps} * LEAGUE_SIM_DURATION));
    // The minimum adds plays but no simulated time, which follows the steps alone.
    const int plays = std::max(Balance::LEAGUE_SIM_INITIAL_PLAY_MIN, steps);
    for (CRaceUser& member : account.raceUsers | std::views::reverse) {
        member.racScore = 0;
        for (int play = 0; play < plays; ++play) MaybeRace(member, account.league);
    }
    account.raceRankSorted = false;
}

}  // namespace

void SimulateLeagueUsers(UAccountData& account, int now, bool sortRanks) {
    // Whatever the file says, no more than one week is simulated.
    const int start = ClampedSum(account.raceEndTime, -Balance::LEAGUE_DURATION);
    const int until = std::min(now, account.raceEndTime);

    if (account.raceSimulated == 0) {
        GiveHeadStart(account, start, until);
    } else {
        account.raceSimulated = std::max(account.raceSimulated, start);
        const auto isStepDue = [&] { return std::int64_t{until} - account.raceSimulated >= LEAGUE_SIM_DURATION; };
        if (!isStepDue()) return;
        // From 1000 to 1250, two steps of 120 are due. Then raceSimulated stands at 1240, and the
        // 10 seconds left over count towards a later call.
        for (; isStepDue(); account.raceSimulated += LEAGUE_SIM_DURATION) _SimulateLeagueUsers(account);
    }
    if (sortRanks) GetSortedLeagueMembers(account);
}

std::vector<CRaceUser> GetSortedLeagueMembers(UAccountData& account, const RacerName& me) {
    CRaceUser player = account.ToRaceUser(me);
    // Sorting pointers leaves the members where they are stored, while the places written through
    // them still reach the account's own entries.
    std::vector<CRaceUser*> order;
    for (CRaceUser& member : account.raceUsers) order.push_back(&member);
    order.push_back(&player);
    std::ranges::stable_sort(order, std::greater(), &CRaceUser::racScore);

    std::vector<CRaceUser> table;
    table.reserve(order.size());
    for (CRaceUser* member : order) {
        member->racRank = static_cast<int>(table.size()) + 1;
        table.push_back(*member);
    }
    // The player was ranked as a separate object, so the place has to be carried back.
    account.rank = player.racRank;
    account.raceRankSorted = true;
    return table;
}

}  // namespace LeagueRules
