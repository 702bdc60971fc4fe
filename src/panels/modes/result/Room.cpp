/*
 * Registers with the engine the component types of the result panels: first the parts that show
 * coins, missions, stars and rewards, then the clear and fail panels of the adventure, crazy and
 * race modes with their acts.
 */
#include "Rooms.h"
#include "panels/modes/result/adventure/PanelGameClearAdv.h"
#include "panels/modes/result/adventure/PanelGameFailStage.h"
#include "panels/modes/result/adventure/ResultActAdv.h"
#include "panels/modes/result/adventure/ResultScoreAdvClear.h"
#include "panels/modes/result/crazy/PanelGameClearCrazy.h"
#include "panels/modes/result/crazy/PanelGameFailCrazy.h"
#include "panels/modes/result/race/LeagueResults.h"
#include "panels/modes/result/race/ResultActRace.h"
#include "panels/modes/result/race/TournamentResults.h"

void Rooms::Results() {
    using engine::RegisterComponents;
    RegisterComponents<ResultCoin, ResultLight, ResultMission, ResultStar>();
    RegisterComponents<ResultRewardItem, ResultRewardAdv, ResultRewardCrazy, ResultRewardRace, ResultRewardLucky>();
    RegisterComponents<ResultRewardAdClear, ResultRewardAdClearCra, ResultRewardAdClearRac2, ResultRewardAdClearRac5>();
    RegisterComponents<ResultRewardAdFailAdv, ResultRewardAdFailRace, ResultRewardAdFailTournament,
                       ResultRewardAdFailConfirm>();

    // PanelGameClearAdv refers to a ResultCoin, ResultMission, ResultStar and ResultRewardAdv from
    // the calls above. Its retry and share buttons and its character and pet views are registered
    // in Rooms::ReadyPanels, so it depends on that function as well.
    RegisterComponents<PanelGameClearAdv, ResultActAdvClear, ResultScoreAdvClear, PanelCrazyOpen>();
    RegisterComponents<PanelGameFailStage, ResultActAdvFail>();

    RegisterComponents<PanelGameClearCrazy, ResultActCrazyClear, PanelGameFailCrazy, ResultActCrazyFail>();
    RegisterComponents<RankRace2Clear, RankRace2Fail, RankRace5Clear, RankRace5Fail>();
    RegisterComponents<ItemPanelGameClearRace2, ItemPanelGameFailRace2, ItemPanelGameClearRace5,
                       ItemPanelGameFailRace5>();
    RegisterComponents<ResultRankPoint, ResultMyRank, ResultGlobalRank>();
    RegisterComponents<PanelGameClearRace2, ResultActRace2Clear, PanelGameFailRace2, ResultActRace2Fail>();
    RegisterComponents<PanelGameClearRace5, ResultActRace5Clear, PanelGameFailRace5, ResultActRace5Fail>();
}
