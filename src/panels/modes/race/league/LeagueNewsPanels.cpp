/*
 * Tells the player how the last league ended: rank, score and prize, then the move up or down, or
 * the name of a new league. The panels take the results from G, apart from the new league's id,
 * which is passed in. InitPanel holds the opening tween back and Init starts it, and the first two
 * panels record the week as seen when the tween has completed. Their callbacks are emptied before
 * being run.
 */
#include "panels/modes/race/league/LeagueNewsPanels.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DReward.h"
#include "model/settings/UserStorage.h"
#include "panels/rewards/confirm/ChestPanels.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"

namespace {

namespace Seen = UserStorage::Game;

/// The last week's leagues are forgotten with the session; the player's own stands in for them.
std::string TrophyOf(int league) {
    // A league of 0 or less counts as forgotten and gives the current league's icon.
    return GSApi::local().GetLeagueIcon(league > 0 ? league : GSApiLocal::Current);
}

}  // namespace

void PanelLeagueReward::Init(Action onClose) {
    onClose_ = std::move(onClose);
    imgTrophy->SetSpriteName(TrophyOf(G.prevLeagueOld));
    const CheckedPtr<DReward>& reward = G.prevLeagueReward;
    widReward->SetActive(bool(reward));
    widNoReward->SetActive(!reward);
    if (reward) {
        // A cube prize shows the gem; any other type shows the coin.
        sprReward->SetSpriteName(reward->type == TYPE_REWARD::cube ? "Icon_Gem" : "Icon_Coin");
        lblAmount->SetText(std::to_string(reward->amount));
    }
    lblPoint->SetText(ToText(G.prevLeagueScore, "N0"));
    lblRank->SetText(ToText(G.prevLeagueRank, "N0"));
    StartTweenDelay();
    DoAfterTweenCompleted([] {
        Seen::leagueRewardWeek.Set(G.LOBBY_RAC->week);
        Seen::leagueRewardOpen.Set(true);
    });
}

void PanelLeagueReward::Close() {
    DestroyWithTween();
    std::exchange(onClose_, {})();
}

// Without a prize this simply closes. With one, the prize panel opens and this panel stays until
// that one is closed, so onClose_ waits for it too.
void PanelLeagueReward::OnClick_Close() {
    if (!G.prevLeagueReward) return Close();
    const auto reward = PopupControl::OpenPopup<PanelRac5ClearReward>(TYPE_POPUP::leagueRewardB);
    reward->onClickClose = {this, [this, reward] {
                                // Clearing the prize doubles as the guard: a second tap finds null
                                // and returns, so the panels and the callback are dealt with once.
                                if (!std::exchange(G.prevLeagueReward, nullptr)) return;
                                reward->DestroyWithTween();
                                DestroyWithoutTween();
                                std::exchange(onClose_, {})();
                            }};
    reward->Init(*G.prevLeagueReward);
}

void PanelLeagueReward::InitPanel() {
    // Set before the base's InitPanel, so that the tween waits for Init to fill in the texts.
    autoStartTween = false;
    BasePanel::InitPanel();
}

void PanelLeagueRestartInfo::Init(Action onClick_PlayRace, Action onClick_Close) {
    onClick_PlayRace_ = std::move(onClick_PlayRace);
    onClick_Close_ = std::move(onClick_Close);
    // Exactly one of the three is shown. From league 3 to 4 it is the first, from 3 to 3 the
    // second.
    widLeagueUp->SetActive(G.prevLeagueNew > G.prevLeagueOld);
    widLeagueHold->SetActive(G.prevLeagueNew == G.prevLeagueOld);
    widLeagueDown->SetActive(G.prevLeagueNew < G.prevLeagueOld);
    lblHold->SetText(Localization2::Get(GSApi::local().CanLeagueUp() ? "@RACE_Hold" : "@RACE_HoldTop"));
    for (const Ref<engine::Sprite>& trophy : imgTrophyOld) trophy->SetSpriteName(TrophyOf(G.prevLeagueOld));
    for (const Ref<engine::Sprite>& trophy : imgTrophyNew) trophy->SetSpriteName(TrophyOf(G.prevLeagueNew));
    StartTweenDelay();
    DoAfterTweenCompleted([] {
        Seen::leagueRestartWeek.Set(G.LOBBY_RAC->week);
        Seen::leagueRestartOpen.Set(true);
    });
}

void PanelLeagueRestartInfo::InitPanel() {
    autoStartTween = false;
    AddClick(btnGoToPlayRaceNoReward, &PanelLeagueRestartInfo::OnClick_GoToPlayRace);
    BasePanel::InitPanel();
}

void PanelLeagueRestartInfo::Leave(const Action& next) {
    // `next` may refer to one of the two members emptied on the following line. Without the copy
    // the call at the end would find an empty action.
    const Action chosen = next;
    onClick_PlayRace_ = onClick_Close_ = {};
    DestroyWithTween();
    chosen();
}

void PanelOpenNewLeague::Init(int leagueID) {
    StartTweenDelay({this, [=, this] {
                         lblLeagueName->SetText(TableRaceLeague::instance().GetInfo(leagueID).name());
                         // Trophies count from 1, so league 3 lights the third and turns the
                         // others off. An id outside the list lights none.
                         for (int league = 1; const Ref<Object>& trophy : trophyList) {
                             trophy->SetActive(league++ == leagueID);
                         }
                     }});
}

void PanelOpenNewLeague::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
}
