/*
 * Runs the host's two actions on a click, at once or, with openWarningPopup set, on the popup's
 * confirmation; if no popup opens, neither action runs.
 */
#include "panels/modes/retry/RetryButton.h"

#include "ui/PopupControl.h"
#include "ui/ingame/ending/PanelGameExitConfirm.h"

void RetryButton::OnClick_Retry() {
    if (!openWarningPopup) return Retry();
    const auto question = PopupControl::OpenPopup<PanelGameExitConfirm>(TYPE_POPUP::gameExitConfirm);
    if (question) question->onClickConfirm = {this, &RetryButton::Retry};
}

void RetryButton::Retry() {
    onBeforeRetry();
    onClick();
}

void RetryButton::OnCreated() {
    btnRetry->onClick.Set({this, &RetryButton::OnClick_Retry});
}
