#include "lobby/openers/LeagueOpeners.h"

#include "StandIn.h"
#include "flow/tutorial/TG.h"
#include "lobby/openers/DailyOpeners.h"
#include "model/events/EventCreator.h"
#include "scenes/FuncUtil.h"
#include "ui/PopupControl.h"

namespace {

/// News that cannot be shown yet keeps.
bool TakeLeagueNews(bool& isDue) {
    return TG::IsLocked(LOCK_NAV::Race) && std::exchange(isDue, false);
}

}  // namespace

void LobbyLeagueRewardOpener::Open(Action onComplete) {
    if (!TakeLeagueNews(G.leagueRewardOpen)) return onComplete();
    const Ref<BasePanel> panel = PopupControl::OpenPopup(TYPE_POPUP::leagueReward);
    if (panel) StandIn("PanelLeagueReward.Init");
    GoOnAfter(panel, std::move(onComplete));
}

void LobbyLeagueRestartOpener::Open(Action onComplete) {
    onComplete_ = std::move(onComplete);
    if (!TakeLeagueNews(G.leagueRestart) || !PopupControl::OpenPopup(TYPE_POPUP::leagueRestart)) return End();
    StandIn("PanelLeagueRestartInfo.Init");  // with OnClick_PlayRace and OnClick_Close
}

void LobbyLeagueRestartOpener::OnClick_PlayRace() {
    G.DispatchEvent(EventCreator::ClickLobbyNavigation(LobbySceneType::Race));
    End();
    FuncUtil::CallIfConnectedInternet([] { PopupControl::OpenPopup(TYPE_POPUP::gameRaceRank); });
}
