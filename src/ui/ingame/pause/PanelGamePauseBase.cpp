/*
 * Runs the pause panel's settings and its way out. Leaving takes three steps: OnClick_Exit asks,
 * OnClick_Exit_Yes shows an advertisement, and Leave reports the exit. The first two are virtual,
 * so a kind of run can shorten the way.
 */
#include "ui/ingame/pause/PanelGamePauseBase.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "services/ads/AdInterstitialUtil.h"
#include "ui/PopupControl.h"
#include "ui/ingame/ending/PanelGameExitConfirm.h"

void PanelGamePauseBase::Close() {
    // OnDestroyed stores it too, which covers a panel that went through Leave and never through
    // Close.
    StoreQuality();
    DestroyWithTween();
}

void PanelGamePauseBase::OnClick_Exit() {
    // If the question does not open, nothing happens and the panel stays.
    if (const auto question = PopupControl::OpenPopup<PanelGameExitConfirm>(TYPE_POPUP::gameExitConfirm)) {
        question->onClickConfirm = {this, &PanelGamePauseBase::OnClick_Exit_Yes};
    }
}

void PanelGamePauseBase::OnClick_Exit_Yes() {
    AdInterstitialUtil::Show(AdInterstitialUtil::AdInterstitialLocation::pause, {this, &PanelGamePauseBase::Leave});
}

void PanelGamePauseBase::OnCreated() {
    AddClick(btnClose, &PanelGamePauseBase::OnClick_Close);
    AddClick(btnExit, &PanelGamePauseBase::OnClick_Exit);
}

void PanelGamePauseBase::InitPanel() {
    autoStartTween = false;
    InitControls();
    Listen(PlimboEventType::CHANGE_GAME_QUALITY_BAR, &PanelGamePauseBase::OnUIEvent_ChangeGameQualityBar);
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelGamePauseBase::Leave() {
    G.DispatchEvent(EventCreator::ClickExitInGame());
    object().SetActive(false);
}
