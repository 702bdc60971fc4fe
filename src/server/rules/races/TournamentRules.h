// The tournament: the player and 15 simulated members knock each other out in four steps. A loss or the final ends it,
// and the next begins after a wait. The matches between members are tossed when the player's own is reported.
#pragma once

#include "server/rules/ServerRequest.h"

namespace TournamentRules {

inline constexpr int PlayerSlot = -1;
/// The index of the member in a slot of the bracket, or `PlayerSlot`. The player stands in slot `shuffle`, beside
/// member 0; the others fill the rest in their order.
int MemberInSlot(int slot, int shuffle);

/// The member whom the player meets at the current step. Null when no tournament runs: when there is none, when it is
/// over, and when what the file holds is no whole bracket.
const CRaceUser* Opponent(const UAccountData& account);

std::vector<int> ChoiceTournamentStages(UAccountData& account);
/// The reply's "tournament", after ending one whose race was never reported, or beginning one that is due.
Dict GetTournamentInfo(ServerRequest& request);
Dict GetTournamentMatchInfo(const UAccountData& account);

/// Plays the current step of a running tournament, with this outcome of the player's match.
void PlayStep(ServerRequest& request, bool won);
/// So that a new one begins at once.
void Reset(UAccountData& account);

/// Empty for a step below 1.
std::string GetTournamentTitle(int step);

}  // namespace TournamentRules
