/*
 * Registers the components of the race screens with the engine, covering tournament, league,
 * league news and messages.
 */
#include "Rooms.h"
#include "panels/modes/race/league/LeagueNewsPanels.h"
#include "panels/modes/race/league/PanelGameReadyPvp5.h"
#include "panels/modes/race/league/PanelRaceRank.h"
#include "panels/modes/race/messages/RaceMessages.h"
#include "panels/modes/race/ready/RaceReadyPanels.h"
#include "panels/modes/race/tournament/PanelGameReadyPvp2.h"

void Rooms::RacePanels() {
    using engine::RegisterComponents;
    // The classes are template arguments, so one whose header is not included above fails when
    // compiling, not when a scene loads.
    RegisterComponents<PanelGameReadyPvp2, TournamentTree, TournamentTreeInner, TournamentWait, PanelGameReadyPvp2B>();
    RegisterComponents<PanelRaceRank, GlobalRaceRankList, RankRewardList, PanelGameReadyPvp5, PanelGameReadyPvp5B>();
    RegisterComponents<PanelLeagueReward, PanelLeagueRestartInfo, PanelOpenNewLeague>();
    RegisterComponents<RaceMsgList, Race2FriendList, RaceMsgSender>();
}
