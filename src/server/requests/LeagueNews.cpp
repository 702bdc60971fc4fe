/*
 * Turns the league section of a reply into the flags and figures in `G` for two panels. User
 * storage keeps an opened mark and a week for each; a week that differs from the lobby's resets
 * the mark.
 */
#include "server/requests/LeagueNews.h"

#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DReward.h"
#include "model/records/Reading.h"
#include "model/settings/UserStorage.h"

namespace {

namespace Seen = UserStorage::Game;

void ReadLeagueRestart(bool isNewWeek) {
    if (!Seen::leaguePlay() || !isNewWeek) {
        G.leagueRestart = false;
        return;
    }
    // With week 8 in the lobby and 7 in storage, the mark is cleared and the next line makes the
    // panel due.
    if (G.LOBBY_RAC->week != Seen::leagueRestartWeek()) Seen::leagueRestartOpen.Set(false);
    if (!Seen::leagueRestartOpen()) G.leagueRestart = true;
}

/// "score|rank|the reward as JSON, or nothing|old tier|new tier"
void ReadLeagueReward(const std::string& text) {
    if (G.LOBBY_RAC->week != Seen::leagueRewardWeek()) Seen::leagueRewardOpen.Set(false);
    G.leagueRewardOpen = Seen::leaguePlay() && !Seen::leagueRewardOpen();
    if (!G.leagueRewardOpen) return;

    // All five pieces are needed, even without a reward: "1200|3||4|5" gives score 1200, rank 3, a
    // null reward and the tiers 4 and 5.
    const List parts = Reading::Pieces(text, "|");
    const std::string reward = parts[2].AsText();
    G.prevLeagueScore = parts[0].AsInt();
    G.prevLeagueRank = parts[1].AsInt();
    G.prevLeagueReward = reward.empty() ? nullptr : MakeChecked<DReward>(Reading::ParseDict(reward));
    G.prevLeagueOld = parts[3].AsInt();
    G.prevLeagueNew = parts[4].AsInt();
}

}  // namespace

void ReadLeagueNews(const Dict& league) {
    if (league.Has("new")) ReadLeagueRestart(league["new"].AsInt() == 1);
    if (league.Has("reward")) ReadLeagueReward(league["reward"].AsText());
}
