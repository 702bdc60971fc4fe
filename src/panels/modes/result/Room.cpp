#include "Rooms.h"
#include "panels/modes/result/adventure/PanelGameClearAdv.h"
#include "panels/modes/result/adventure/PanelGameFailStage.h"
#include "panels/modes/result/adventure/ResultActAdv.h"
#include "panels/modes/result/adventure/ResultScoreAdvClear.h"
#include "panels/modes/result/crazy/PanelGameClearCrazy.h"
#include "panels/modes/result/crazy/PanelGameFailCrazy.h"

void Rooms::Results() {
    using engine::RegisterComponents;
    RegisterComponents<ResultCoin, ResultLight, ResultMission, ResultStar>();
    RegisterComponents<ResultRewardItem, ResultRewardAdv, ResultRewardCrazy, ResultRewardRace, ResultRewardLucky>();
    RegisterComponents<ResultRewardAdClear, ResultRewardAdClearCra, ResultRewardAdClearRac2, ResultRewardAdClearRac5>();
    RegisterComponents<ResultRewardAdFailAdv, ResultRewardAdFailRace, ResultRewardAdFailTournament,
                       ResultRewardAdFailConfirm>();

    RegisterComponents<PanelGameClearAdv, ResultActAdvClear, ResultScoreAdvClear, PanelCrazyOpen>();
    RegisterComponents<PanelGameFailStage, ResultActAdvFail>();

    RegisterComponents<PanelGameClearCrazy, ResultActCrazyClear, PanelGameFailCrazy, ResultActCrazyFail>();
}
