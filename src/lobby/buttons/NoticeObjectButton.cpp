/*
 * Subscribes to the event its subclass names and switches the "Show_New" child by the count
 * received.
 */
#include "lobby/buttons/NoticeObjectButton.h"

#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

void NoticeObjectButton::AddEventLisenters() {
    ObjectButton::AddEventLisenters();
    newEffect_ = object().FindChild("Show_New");
    G.ED->AddEventListener(GetNoticeEventType(), this, &NoticeObjectButton::OnNotice);
}

void NoticeObjectButton::OnNotice(const EUIEvent& notice) {
    // A positive count is not enough: the mark also waits for stage 3 to be cleared and a second
    // car.
    if (newEffect_) newEffect_->SetActive(TG::IsOpenedHome() && notice.num > 0);
}
