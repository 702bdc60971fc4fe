/*
 * Takes the player through the steps of one lesson. Set starts the first step; SetInfo lays a step
 * out with its taps locked, and BlockTouch unlocks them after the step's wait. A tap then leads to
 * the next step or, after the last, to CloseActionPopup of the control, which comes back to Hide.
 * The panel is used again for later lessons, so Set and Hide have to leave no state of the one
 * before.
 */
#include "ui/ingame/coach/PanelTutorialInGameAction.h"

#include "core/text/Localization2.h"
#include "engine/base/EventLog.h"
#include "enginekit/sound/SoundPlayBase.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/modes/GameModeBase.h"
#include "ui/ingame/coach/InGameTutorialControl.h"
#include "ui/ingame/coach/TutorialArrow.h"

namespace {

void AskOfThePlay(TYPE_GAME_TUTORIAL_ACTION action) {
    if (action != TYPE_GAME_TUTORIAL_ACTION::none) G.DispatchEvent(EventCreator::TutorialActionEvent(action));
}

}  // namespace

void PanelTutorialInGameAction::Init(Ref<GameModeBase> gameMode) {
    ctlGame_ = gameMode;
    AddClick(btnClose, &PanelTutorialInGameAction::OnClick_Close);
}

void PanelTutorialInGameAction::Set(const TutorialLesson& sign, Ref<TutorialArrow> arrow) {
    // Must come before front(), which is undefined on an empty list.
    if (sign.infos.empty()) return InGameTutorialControl::instance().CloseActionPopup();
    this->arrow = arrow;
    if (arrow) arrow->SetTransform(sign.arrowPos, sign.arrowRot);
    infos_ = sign.infos;
    msgIdx_ = 0;
    SetInfo(infos_.front());
    G.DispatchEvent(EventCreator::StartPopupOpeningTween(popupType));
}

void PanelTutorialInGameAction::OnClick_Close() {
    // Lets one tap through for each step. A second tap, or a GoOn during the wait, finds the flag
    // down and does nothing.
    if (!std::exchange(skipable, false)) return;
    // The old step's end action goes out before the new step's start action. With two steps, the
    // first tap raises the index to 1 and shows the second step; the next raises it to 2 and
    // closes the lesson.
    AskOfThePlay(infos_[msgIdx_].endAction);
    if (++msgIdx_ >= infos_.size()) return InGameTutorialControl::instance().CloseActionPopup();
    SetInfo(infos_[msgIdx_]);
    if (IsSilent(infos_[msgIdx_].startAction)) G.DispatchEvent(EventCreator::ClickTutorial());
}

void PanelTutorialInGameAction::Hide() {
    // The camera goes back to the car, in case the last step had it look at the arrow.
    if (std::exchange(arrow, {})) ctlGame_->SetCameraFollowTarget(&ctlGame_->ctlCar->object());
    Game.becamePaused = false;  // the player is back, if they ever left
    Game.SetPaused(false);
    BasePanel::Hide();
}

void PanelTutorialInGameAction::ShowPointerEffect() {
    if (currentPointer_) currentPointer_->SetActive(true);
}

void PanelTutorialInGameAction::ShowFocusEffect() {
    ShowTap(&GameTutorialFocusInfo::widHandTab);
}

void PanelTutorialInGameAction::ShowFocusEffect2() {
    ShowTap(&GameTutorialFocusInfo::widHandTab2);
}

// SetInfo calls this for each step, so a focus that is shown again starts with the ready hand and
// not with a tap left over.
void PanelTutorialInGameAction::HideFocusEffect() {
    if (!currentFocus_) return;
    currentFocus_->widHandReady->SetActive(true);
    currentFocus_->widHandTab->SetActive(false);
    currentFocus_->widHandTab2->SetActive(false);
}

void PanelTutorialInGameAction::InitPanel() {
    // Set before the base class's set-up. Set dispatches the event for the opening tween instead,
    // once for each lesson.
    autoStartTween = false;
    BasePanel::InitPanel();
    BeforeLazyStart();
    SetActiveChildren();
    LazyStart();
}

void PanelTutorialInGameAction::SetInfo(const GameTutorialInfo& step) {
    // Both locks are needed: the button stops taps, while skipable also stops GoOn, which calls
    // OnClick_Close without the button.
    btnClose->SetEnabled(false);
    skipable = false;
    AskOfThePlay(step.startAction);
    if (arrow) arrow->SetInfo(step);

    currentFocus_ = ShowTutorialEntry(*widFocus, focuses, step.focusPos);
    HideFocusEffect();
    const GameTutorialTextInfo* text = ShowTutorialEntry(*widText, labels, step.textPos);
    if (text) text->lblText->SetText(Localization2::Get(step.message));
    currentSkip_ = text ? text->widSkip : nullptr;
    if (currentSkip_) currentSkip_->SetActive(false);
    const GameTutorialPointerInfo* pointer = ShowTutorialEntry(*widPointer, pointers, step.pointerPos);
    currentPointer_ = pointer ? pointer->widPointer : nullptr;

    const bool watchesArrow = arrow && step.camTarget == TYPE_TUTORIAL_ARROW_CAMERA_TARGET::arrow;
    // Set on each step, so the camera returns to the car after a step that watched the arrow.
    ctlGame_->SetCameraFollowTarget(watchesArrow ? &arrow->object() : &ctlGame_->ctlCar->object());
    // A wait that is still running would unlock this step too early.
    StopRoutines();
    StartRoutine(BlockTouch(step.waitTime));
}

Routine PanelTutorialInGameAction::BlockTouch(float duration) {
    co_await engine::Seconds(duration);
    if (currentSkip_) currentSkip_->SetActive(true);
    btnClose->SetEnabled(true);
    skipable = true;
    engine::EventLog::Note("coach waits");
}

// The pointer to member picks which of the two hands is shown, so both tap effects share this
// body.
void PanelTutorialInGameAction::ShowTap(const Ref<Object> GameTutorialFocusInfo::*hand) {
    if (!currentFocus_) return;
    currentFocus_->widHandReady->SetActive(false);
    (currentFocus_->*hand)->SetActive(true);
    sfxTap->Play();
}
