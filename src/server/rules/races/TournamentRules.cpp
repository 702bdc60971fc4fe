/*
 * Keeps a knockout bracket in the account, as a step, the player's slot, the list of members and
 * one result for each of them. A result of zero or more means still in, and a negative one names
 * the step at which the member was knocked out. GetTournamentInfo makes or clears the bracket,
 * Opponent checks it and finds the player's match, and PlayStep marks the losers and moves on or
 * closes. Groups are worked out from the step, so the step must be valid before and unchanged
 * during any walk over them.
 */
#include "server/rules/races/TournamentRules.h"

#include "core/collections/ListExtensions.h"
#include "core/collections/ListUtil.h"
#include "core/text/Localization2.h"
#include "server/balance/Races.h"
#include "server/rules/races/RaceDraws.h"
#include "server/state/Counting.h"

namespace TournamentRules {
namespace {

constexpr int Slots = Balance::TOURNAMENT_MEMBERS;
// The player is in none of the member lists, so users and results are one shorter than the slots.
constexpr int Others = Slots - 1;
constexpr int Steps = Balance::TOURNAMENT_DEPTH.size();

/// At each step the slots form groups of this size, in each of which two are left.
int GroupSize(const UAccountData& account) {
    // Doubles with each step: 2 slots at step 1, 4 at step 2, 16 at step 4. The step must not be
    // negative, which IsWhole sees to.
    return 1 << account.tournamentStep;
}

int PlayersGroup(const UAccountData& account) {
    // In slot 13 at step 2 the player is in group 13 / 4 = 3, the slots 12 to 15.
    return account.tournamentShuffle / GroupSize(account);
}

/// The members of a group who have not been knocked out, by slot.
std::vector<int> StillIn(const UAccountData& account, int group) {
    std::vector<int> members;
    for (int slot = group * GroupSize(account); slot < (group + 1) * GroupSize(account); ++slot) {
        const int member = MemberInSlot(slot, account.tournamentShuffle);
        // The player is ruled out first, because PlayerSlot is -1 and would be no index into the
        // results.
        if (member != PlayerSlot && account.tournamentResults[member] >= 0) members.push_back(member);
    }
    return members;
}

// Guards the indexing and shifting elsewhere. It also fails for a cleared bracket, whose step is
// -1.
bool IsWhole(const UAccountData& account) {
    return account.tournamentStep >= 1 && account.tournamentStep <= Steps &&       //
           account.tournamentShuffle >= 0 && account.tournamentShuffle < Slots &&  //
           account.tournamentStages.size() == Steps && account.tournamentUsers.size() == Others &&
           account.tournamentResults.size() == Others;
}

void Close(ServerRequest& request) {
    request.account().tournamentClosed = true;
    request.account().tournamentWait = ClampedSum(request.now, Balance::TOURNAMENT_WAIT);
}

void ClearBracket(UAccountData& account, int now) {
    account.tournamentAccessed = now;
    account.tournamentStep = -1;
    account.tournamentStages.clear();
    account.tournamentShuffle = 0;
    account.tournamentUsers.clear();
    account.tournamentResults.clear();
    account.tournamentClosed = true;
}

void MakeBracket(ServerRequest& request) {
    UAccountData& account = request.account();
    account.tournamentAccessed = request.now;
    account.tournamentStep = 1;
    account.tournamentStages = ChoiceTournamentStages(account);
    account.tournamentShuffle = Zelkin::MathUtil::RandomRange(0, Slots - 1);
    account.tournamentUsers = RaceDraws::Members(request.tables, Others);
    // Only the sign matters to StillIn: no starting value is negative, so everybody is in.
    account.tournamentResults = Zelkin::ListUtil::NumericList(Others);
    account.tournamentClosed = false;
}

}  // namespace

int MemberInSlot(int slot, int shuffle) {
    if (slot == shuffle) return PlayerSlot;
    // The player's neighbour is the other slot of the same pair. With the player in slot 5, slot 4
    // holds member 0, slots 0 to 3 hold members 1 to 4, and slots 6 to 15 hold members 5 to 14.
    if (slot / 2 == shuffle / 2) return 0;
    return slot < shuffle ? slot + 1 : slot - 1;
}

const CRaceUser* Opponent(const UAccountData& account) {
    if (account.tournamentClosed || !IsWhole(account)) return nullptr;
    const std::vector<int> rivals = StillIn(account, PlayersGroup(account));
    // Points into the account's own list, so it holds only until the bracket is cleared or made
    // anew.
    return rivals.empty() ? nullptr : &account.tournamentUsers[rivals.back()];
}

std::vector<int> ChoiceTournamentStages(UAccountData& account) {
    std::vector<int> stages(Steps);
    // The bag stays in the account, so the next tournament goes on with the stages this one has
    // left in it.
    for (int& stageId : stages) stageId = RaceDraws::NextStage(account.tournamentNextStages);
    return stages;
}

Dict GetTournamentInfo(ServerRequest& request) {
    UAccountData& account = request.account();
    // Reads and clears the mark in one go, so an unreported race closes the tournament once and
    // does not prolong the wait at each call.
    if (std::exchange(account.tournamentStarted, 0) > 0) Close(request);

    if (request.now < account.tournamentWait) {
        ClearBracket(account, request.now);
    } else if (!Opponent(account)) {
        MakeBracket(request);
    }

    return {
        {"wait", account.tournamentWait},
        {"accessed", account.tournamentAccessed},
        {"step", account.tournamentStep},
        {"stages", engine::ToValue(account.tournamentStages)},
        {"shuffle", account.tournamentShuffle},
        {"users", ToJsonList(account.tournamentUsers)},
        {"results", engine::ToValue(account.tournamentResults)},
        {"closed", account.tournamentClosed},
    };
}

Dict GetTournamentMatchInfo(const UAccountData& account) {
    return {{"closed", account.tournamentClosed}, {"step", account.tournamentStep}};
}

// Needs a whole bracket, as Opponent checks it. Each group loses one member, marked with the
// negative step; in the player's group that is the opponent, in the others a random one of those
// left.
void PlayStep(ServerRequest& request, bool won) {
    UAccountData& account = request.account();
    const int step = account.tournamentStep;
    const bool goesOn = won && step < Steps;  // who loses the final to the player is not marked

    for (int group = 0; group < Slots / GroupSize(account); ++group) {
        const std::vector<int> members = StillIn(account, group);
        const bool isPlayers = group == PlayersGroup(account);
        // After a lost match or the final nobody in the player's group is marked.
        if (members.empty() || (isPlayers && !goesOn)) continue;
        account.tournamentResults[isPlayers ? members.back() : ListExtensions::Choice(members)] = -step;
    }

    account.tournamentStarted = 0;
    // Raised only after the loop, since the group size depends on it.
    if (goesOn) {
        account.tournamentStep = step + 1;
    } else {
        Close(request);
    }
}

void Reset(UAccountData& account) {
    // With no start noted, no wait and no valid step, the next GetTournamentInfo finds no opponent
    // and makes a bracket.
    account.tournamentStarted = 0;
    account.tournamentWait = -1;
    account.tournamentStep = -1;
}

std::string GetTournamentTitle(int step) {
    if (step < 1) return "";
    return Localization2::Get(ListExtensions::Get(Balance::l10nTournamentTitles, step - 1));
}

}  // namespace TournamentRules
