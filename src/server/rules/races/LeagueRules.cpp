/*
 * Runs the life of a league week on the player's account, where a raceEndTime above 0 marks that
 * there is one. CheckLeagueEnd lets it catch up or has MakeLeague begin one; GetPrevLeagueInfo has
 * CloseWeek settle it once the end has passed. Points of the members come from SimulateLeagueUsers
 * and places from GetSortedLeagueMembers, so the stored rank is that of the last sorting.
 */
#include "server/rules/races/LeagueRules.h"

#include "core/collections/ListExtensions.h"
#include "core/text/Localization2.h"
#include "engine/base/Json.h"
#include "server/balance/Races.h"
#include "server/rules/RewardRules.h"
#include "server/rules/races/LeagueSimulation.h"
#include "server/rules/races/RaceDraws.h"
#include "server/state/Counting.h"

namespace LeagueRules {
namespace {

constexpr int LastPlaceUp = 10;
constexpr int FirstPlaceDown = 90;

void MakeLeagueUsers(ServerRequest& request) {
    request.account().raceUsers = RaceDraws::Members(request.tables, Balance::LEAGUE_MEMBERS - 1);
}

/// Gives the result text.
std::string CloseWeek(ServerRequest& request) {
    UAccountData& account = request.account();
    // Comes first, so that a race left open counts in the points that the result reports.
    CheckUnfinishedRace(account);
    SimulateLeagueUsers(account, request.now, true);

    const std::optional<CReward> reward = GetLeagueRankReward(account.rank, account.league);
    const std::string granted = reward ? engine::ToJson(RewardRules::AddReward(request, *reward).ToJson()) : "";
    // Worked out while the account still has the old league and place, which the lines below
    // overwrite. Place 7 in league 3 gives a text that ends in "3|4".
    const int next = NextLeague(account.league, account.rank);
    const std::string result = fmt::format("{}|{}|{}|{}|{}", std::max(0, account.score), std::max(0, account.rank),
                                           granted, account.league, next);
    account.league = next;
    account.week = ClampedSum(account.week, 1);
    account.score = 0;
    account.rank = -1;
    // With both at 0 hasEnded is false, so the same week is not settled twice.
    account.raceEndTime = account.raceAccessed = 0;
    return result;
}

std::string Caption(const auto& byLeague, int league) {
    return Localization2::Get(ListExtensions::Get(byLeague, std::max(league, 1) - 1));
}

}  // namespace

void MakeLeague(ServerRequest& request) {
    UAccountData& account = request.account();
    account.score = 0;
    account.rank = -1;
    // Dates the week back by 600 seconds: one of 10800 ends 10200 from now. The simulation works
    // its start out from this end, and so finds ten minutes to make up for.
    account.raceEndTime = ClampedSum(request.now, Balance::LEAGUE_DURATION - GetLeagueElapsedTime());
    // A 0 asks SimulateLeagueUsers for the head start, which needs the new members; that call
    // therefore comes last.
    account.raceSimulated = 0;
    account.raceAccessed = request.now;
    MakeLeagueUsers(request);
    SimulateLeagueUsers(account, request.now, true);
}

void CheckLeagueEnd(ServerRequest& request, bool forceMakeLeague) {
    UAccountData& account = request.account();
    // Holds for a week that has ended too; it is brought up to its end and no further.
    if (account.raceEndTime > 0) {
        account.raceAccessed = request.now;
        SimulateLeagueUsers(account, request.now, false);
    } else if (forceMakeLeague) {
        MakeLeague(request);
    }
}

void CheckUnfinishedRace(UAccountData& account) {
    if (account.raceStarted < 1) return;
    // Reset together with the charge, so a second call adds nothing.
    account.raceStarted = 0;
    account.score = ClampedSum(account.score, Balance::RACE_SCORES.back());
}

int ChoiceLeagueStage(UAccountData& account, int stageId) {
    return ListExtensions::Has(Balance::RACE_STAGES, stageId) ? stageId : RaceDraws::NextStage(account.raceNextStages);
}

Dict GetLobbyRaceInfo(const UAccountData& account) {
    return {{"week", account.week}, {"score", account.score}, {"rank", account.rank}, {"reset", account.raceEndTime}};
}

Dict GetRaceInfo(ServerRequest& request, bool forceMakeLeague) {
    CheckLeagueEnd(request, forceMakeLeague);
    return GetLobbyRaceInfo(request.account());
}

List GetRaceGlobalRank(ServerRequest& request, const RacerName& me) {
    CheckLeagueEnd(request, false);
    return ToJsonList(GetSortedLeagueMembers(request.account(), me));
}

Dict GetPrevLeagueInfo(ServerRequest& request, bool isNewDay) {
    const UAccountData& account = request.account();
    const bool hasEnded = account.raceEndTime > 0 && account.raceAccessed > 0 && request.now >= account.raceEndTime;
    const std::string result = hasEnded ? CloseWeek(request) : "";
    // The account is held by reference, so after CloseWeek raceAccessed reads 0 here, and "new"
    // can be 1 in the same reply as the result.
    return {{"new", isNewDay && account.raceAccessed == 0 ? 1 : 0}, {"reward", result}};
}

Dict GetRaceRanks(ServerRequest& request, const RacerName& me) {
    // Has to go first: it begins a week when there is none, which GetRaceGlobalRank does not.
    const Dict summary = GetRaceInfo(request, true);  // with the rank of the last sorting
    const List ranks = GetRaceGlobalRank(request, me);
    return {{"rac", summary}, {"ranks", ranks}, {"rankTotal", ranks.size()}};
}

Dict GetRaceRewards(ServerRequest& request) {
    // Settles first, so that after a closing "rac" shows the new state, with 0 points and rank -1.
    const Dict result = GetPrevLeagueInfo(request, true);
    return {{"rewardLeague", result}, {"rac", GetLobbyRaceInfo(request.account())}};
}

std::optional<CReward> GetLeagueRankReward(int rank, int league) {
    const auto byPlace = Balance::LEAGUE_REWARDS().find(std::max(league, 1));
    if (byPlace == Balance::LEAGUE_REWARDS().end() || !byPlace->second.contains(rank)) return std::nullopt;
    return byPlace->second.at(rank);
}

std::string GetLeagueTitle(int league) {
    return Caption(Balance::l10nLeagueTitles, league);
}

std::string GetLeagueIcon(int league) {
    return Caption(Balance::leagueIcons, league);
}

int NextLeague(int league, int rank) {
    // Places 1 to 10 go up, and those from 90 on go down. A rank of -1 meets neither test and
    // leaves the league as it is.
    if (rank >= 1 && rank <= LastPlaceUp && CanLeagueUp(league)) return league + 1;
    if (rank >= FirstPlaceDown && CanLeagueDown(league)) return league - 1;
    return league;
}

bool CanLeagueUp(int league) {
    return league < Balance::LAST_LEAGUE;
}

bool CanLeagueDown(int league) {
    return league > 1;
}

}  // namespace LeagueRules
