/*
 * Keeps the button in step with `G.EVENT`. Init reads once whether the event is open, while a
 * routine looks for a cache every second, so that the badge follows later changes.
 */
#include "panels/rewards/attendance/EventButton.h"

#include "model/G.h"
#include "model/records/DEventList.h"
#include "panels/rewards/attendance/PanelEvent.h"
#include "ui/PopupControl.h"

void EventButton::Init() {
    isEventOpen_ = G.EVENT->isOpened;
    newNotice->SetActive(G.EVENT->hasCache());
    btn->object().SetActive(isEventOpen_);
    WatchCache();
}

void EventButton::OnClickBtn() {
    if (auto panel = PopupControl::OpenPopup<PanelEvent>(TYPE_POPUP::events)) panel->Init(false);
}

void EventButton::OnCreated() {
    btn->onClick.Set({this, &EventButton::OnClickBtn});
}

void EventButton::WatchCache() {
    // Init and OnEnabled both lead here, so the old routine has to stop first, or two would poll
    // side by side.
    newNoticeChecker_.Stop();
    if (isEventOpen_) newNoticeChecker_ = StartRoutine(CheckNewMessage());
}

Routine EventButton::CheckNewMessage() {
    for (;;) {
        newNotice->SetActive(G.EVENT->hasCache());
        co_await engine::Seconds(1);
    }
}
