/*
 * Polls the badge record once a second while the button is enabled, and touches the widgets only
 * when the gift count has changed.
 */
#include "panels/social/mail/MessageButton.h"

#include "model/G.h"
#include "model/records/DBadge.h"
#include "ui/PopupControl.h"

void MessageButton::Init() {
    // Ends the earlier routine, so that repeated calls never leave two polling.
    newMsgChecker_.Stop();
    newMsgChecker_ = StartRoutine(CheckNewMsg());
}

void MessageButton::OnClick_Mail() {
    PopupControl::OpenPopup(TYPE_POPUP::message);
}

Routine MessageButton::CheckNewMsg() {
    while (true) {
        UpdateBadge();
        co_await engine::Seconds(1);
    }
}

void MessageButton::UpdateBadge() {
    // The count on show starts at -1, so even a first count of 0 gets through and hides the
    // notice.
    if (!G.BADGE || G.BADGE->gift == curNewMsgNum_) return;
    curNewMsgNum_ = G.BADGE->gift;
    newMsgNotice->SetActive(curNewMsgNum_ >= 1);
    if (curNewMsgNum_ >= 1) lblNewMsgNum->SetText(std::to_string(curNewMsgNum_));
}
