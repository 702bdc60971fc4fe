/*
 * Binds the escape key to one handler, chosen in Init by the kind of scene and called from OnFrame
 * when the key goes down. Each handler first asks whether the state of the popups allows leaving
 * or pausing, and otherwise falls back to CloseTopPopup. In the lobby, leaving also waits for the
 * event that sets `lobbyInitEnd_`.
 */
#include "ui/BackButtonControl.h"

#include "engine/input/Input.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "scenes/BaseScene.h"
#include "services/cards/ServiceCard.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"
#include "ui/ingame/coach/InGameTutorialControl.h"

#include <algorithm>

namespace {

// False when the stack is empty, so a caller that gets true knows that there is a top panel.
bool IsOnTopAndFree(std::initializer_list<TYPE_POPUP> types) {
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    return !BackButtonControl::IsScreenBlocked() && top && std::ranges::count(types, top->popupType) > 0;
}

}  // namespace

void BackButtonControl::Init(Ref<BaseScene> scene, TYPE_SCENE sceneType) {
    scene_ = scene;
    switch (sceneType) {
        case TYPE_SCENE::Title: backBtnHandler_ = {this, &BackButtonControl::HandleBackBtn_Title}; break;
        case TYPE_SCENE::Lobby: backBtnHandler_ = {this, &BackButtonControl::HandleBackBtn_Lobby}; break;
        case TYPE_SCENE::GameAdventure:
        case TYPE_SCENE::GameRace:
        case TYPE_SCENE::GameCrazy: backBtnHandler_ = {this, &BackButtonControl::HandleBackBtn_InGame}; break;
        default: break;
    }
}

bool BackButtonControl::IsScreenBlocked() {
    return PopupControl::GetTopErrorPopup() || PopupControl::IsBlockOpened() || PopupControl::IsLoading() ||
           ServiceCard::IsUp();
}

bool BackButtonControl::CanClose(TYPE_POPUP popupType) {
    using enum TYPE_POPUP;
    constexpr TYPE_POPUP never[] = {agreement,   agreementPush, login, selectAccount, selectAccountConfirm,
                                    buyComplete, leagueReward};
    return std::ranges::count(never, popupType) == 0;
}

void BackButtonControl::CloseTopPopup() {
    if (IsScreenBlocked()) return;
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    // A panel that is still opening or already closing is left alone, so pressing the key
    // repeatedly does not close it twice.
    if (!top || !top->isTweenCompleted() || top->isClosing() || !CanClose(top->popupType)) return;
    G.DispatchEvent(EventCreator::ClickAndroidBackButton());
    top->Close();
}

void BackButtonControl::OnCreated() {
    // The listener is added and removed only while G.ED exists, with the same arguments both
    // times.
    if (!G.ED) return;
    G.ED->AddEventListener(PlimboEventType::COMPLETE_LOBBY_INIT_ALL, this, &BackButtonControl::OnCompleteLobbyInitAll);
}

void BackButtonControl::OnFrame() {
    if (engine::Input::WentDown(engine::Key::escape)) backBtnHandler_();
}

void BackButtonControl::OnDestroyed() {
    if (!G.ED) return;
    G.ED->RemoveEventListener(PlimboEventType::COMPLETE_LOBBY_INIT_ALL, this,
                              &BackButtonControl::OnCompleteLobbyInitAll);
}

// A HUD describes the operation of its pause button. A lesson lies over it, but is not in the stack.
void BackButtonControl::HandleBackBtn_InGame() {
    // Past this line the top popup is one of the HUDs, which is why it can be used below without a
    // check for null.
    if (!CanExitFromInGame()) return CloseTopPopup();
    if (InGameTutorialControl::instance().IsOpen()) return InGameTutorialControl::instance().GoOn();
    PopupControl::GetTopPopup()->object().Send("OnClickPause");
}

bool BackButtonControl::CanExitFromTitle() {
    // CanClose refuses the login panel, so on the title the key offers to leave instead.
    return IsOnTopAndFree({TYPE_POPUP::login});
}

bool BackButtonControl::CanExitFromLobby() const {
    // Until the lobby has reported its start as complete, the key goes to CloseTopPopup, which
    // does nothing on an empty stack.
    return lobbyInitEnd_ && !IsScreenBlocked() && PopupControl::Empty();
}

bool BackButtonControl::CanExitFromInGame() {
    using enum TYPE_POPUP;
    return IsOnTopAndFree({gameUiStage, gameUiStage10, gameUiCrazy, gameUiRace, gameUiRaceReplay});
}

void BackButtonControl::OfferExit() {
    // A scene with its own way out replaces the usual question.
    if (scene_ && scene_->hasCustomExit) return scene_->ExitApp();
    PopupControl::OpenPopup(TYPE_POPUP::exitApp);
}
