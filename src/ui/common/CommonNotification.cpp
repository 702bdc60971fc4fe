/*
 * Shows a line of text and closes the notice after a wait. `Init` stores the seconds and starts
 * the opening; the timer begins in `LazyStart`, or anew in `Show` when the opening was already
 * complete.
 */
#include "ui/common/CommonNotification.h"

void CommonNotification::Init(std::string msg, float waitDuration) {
    lblMessage->SetText(std::move(msg));
    waitDuration_ = waitDuration;
    StartTweenDelay();
}

// Being hidden under a whole-screen panel has ended the wait.
void CommonNotification::Show() {
    BasePanel::Show();
    if (isTweenCompleted()) ProcAutoClose();
}

void CommonNotification::InitPanel() {
    // Holds the opening back until `Init` has set the text.
    autoStartTween = false;
    BasePanel::InitPanel();
}

void CommonNotification::LazyStart() {
    BasePanel::LazyStart();
    if (isRunning()) ProcAutoClose();
}

void CommonNotification::ProcAutoClose() {
    After(engine::Seconds(waitDuration_), {this, &CommonNotification::OnClickClose});
}
