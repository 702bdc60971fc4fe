#include "lobby/openers/LeagueOpeners.h"

#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/modes/race/league/LeagueNewsPanels.h"
#include "scenes/FuncUtil.h"
#include "ui/PopupControl.h"

namespace {

/// None when nothing is due. News that cannot be shown yet keeps.
template <class Panel>
Ref<Panel> OpenNews(TYPE_POPUP type, bool& isDue) {
    const bool isShown = TG::IsOpen(LOCK_NAV::Race) && std::exchange(isDue, false);
    return isShown ? PopupControl::OpenPopup<Panel>(type) : nullptr;
}

}  // namespace

void LobbyLeagueRewardOpener::Open(Action onComplete) {
    const auto panel = OpenNews<PanelLeagueReward>(TYPE_POPUP::leagueReward, G.leagueRewardOpen);
    panel ? panel->Init(std::move(onComplete)) : onComplete();
}

void LobbyLeagueRestartOpener::Open(Action onComplete) {
    onComplete_ = std::move(onComplete);
    const auto panel = OpenNews<PanelLeagueRestartInfo>(TYPE_POPUP::leagueRestart, G.leagueRestart);
    if (!panel) return End();
    panel->Init({this, &LobbyLeagueRestartOpener::OnClick_PlayRace}, {this, &LobbyLeagueRestartOpener::OnClick_Close});
}

void LobbyLeagueRestartOpener::OnClick_PlayRace() {
    goesRacing = true;
    G.DispatchEvent(EventCreator::ClickLobbyNavigation(LobbySceneType::Race));
    End();
    FuncUtil::CallIfConnectedInternet([] { PopupControl::OpenPopup(TYPE_POPUP::gameRaceRank); });
}
