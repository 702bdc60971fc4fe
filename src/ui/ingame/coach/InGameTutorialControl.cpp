/*
 * Opens the lessons that the signs ask for, and keeps one action panel and one arrow for each
 * arrow type to use again. Prepare makes them, either early on the create event or at the latest
 * in OpenActionPopup. When the panel runs out of steps it calls CloseActionPopup, which hides it
 * and runs the callback of whoever opened it. Init comes first, since the panel is handed the game
 * mode when it is made.
 */
#include "ui/ingame/coach/InGameTutorialControl.h"

#include "constants/TemplateUtil.h"
#include "core/text/Format.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "storage/ResourceAssetProvider.h"
#include "track/signs/tutorial/SignTutorial2.h"
#include "track/signs/tutorial/SignTutorialMessage.h"
#include "ui/PopupControl.h"
#include "ui/ingame/coach/PanelTutorialInGameAction.h"
#include "ui/ingame/coach/PanelTutorialInGameMessage.h"
#include "ui/ingame/coach/TutorialArrow.h"

void InGameTutorialControl::Init(Ref<GameModeBase> gameMode) {
    gameModeBase_ = gameMode;
    G.ED->AddEventListener(PlimboEventType::CREATE_ACTION_TUTORIAL, this, &InGameTutorialControl::OnCreateActionPopup);
    G.ED->AddEventListener(PlimboEventType::CLOSE_TUTORIAL_POPUP, this, &InGameTutorialControl::OnClosePopup);
}

Ref<Object> InGameTutorialControl::OpenTutorial(int number, Ref<Object> uiRoot) {
    // The number is padded to four digits: 7 opens PanelTutoIngameMsg_0007.
    const std::string path = Format("Scene/Panels/Tutorial/PanelTutoIngameMsg_{0:0000}", number);
    const Ref<BasePanel> panel = PopupControl::CreatePopup(TYPE_POPUP::gameTutorial, path, false, uiRoot);
    return panel ? &panel->object() : nullptr;
}

Ref<Object> InGameTutorialControl::FindRootUI() {
    return PopupControl::FindRootUI();
}

Ref<PanelTutorialInGameMessage> InGameTutorialControl::OpenMessagePopup(Ref<SignTutorialMessage> sign) {
    const auto panel = PopupControl::OpenPopup<PanelTutorialInGameMessage>(TYPE_POPUP::inGameTutorialMessage);
    panel->Init(*sign);
    return panel;
}

Ref<PanelTutorialInGameAction> InGameTutorialControl::OpenActionPopup(Ref<SignTutorial2> sign, Action onClose) {
    Prepare(*sign);  // a sign may be touched before its first frame
    // The state is stored before the panel is filled, because a sign without steps makes Set call
    // CloseActionPopup at once, and that already needs the callback and resets this flag.
    isOpened_ = true;
    tutorialEndAction_ = sign->endAction;
    onClosePanel_ = std::move(onClose);
    actionPanel_->Show();
    actionPanel_->Set(*sign, arrows_[sign->arrowType]);
    return actionPanel_;
}

void InGameTutorialControl::GoOn() {
    actionPanel_->OnClick_Close();
}

void InGameTutorialControl::CloseActionPopup() {
    actionPanel_->Hide();
    isOpened_ = false;
    // The member is emptied before the callback runs, so a callback that opens another lesson can
    // store its own without losing it.
    std::exchange(onClosePanel_, {})();
    if (IsSilent(tutorialEndAction_)) G.DispatchEvent(EventCreator::ClickTutorial());
}

void InGameTutorialControl::Prepare(const SignTutorial2& sign) {
    if (!actionPanel_) {
        actionPanel_ = PopupControl::OpenPopup<PanelTutorialInGameAction>(TYPE_POPUP::inGameTutorialAction);
        actionPanel_->Init(gameModeBase_);
        actionPanel_->object().SetActive(false);
    }
    // An empty result is stored as well, so a type without an arrow is tried only once. The panel
    // has to exist by now, as CreateArrow hands it to the arrow.
    if (!arrows_.contains(sign.arrowType)) arrows_[sign.arrowType] = CreateArrow(sign.arrowType);
}

Ref<TutorialArrow> InGameTutorialControl::CreateArrow(TYPE_TUTORIAL_ARROW arrowType) const {
    if (arrowType == TYPE_TUTORIAL_ARROW::none) return {};
    const Ref<Object> made =
        Zelkin::ResourceAssetProvider::CreateSceneObject(TemplateUtil::GetTutorialArrow(arrowType));
    const Ref<TutorialArrow> arrow = made ? made->Get<TutorialArrow>() : nullptr;
    if (arrow) arrow->Init(actionPanel_);
    return arrow;
}

void InGameTutorialControl::OnCreateActionPopup(const EGameEvent& event) {
    Prepare(*event.signTutorial2);
}
