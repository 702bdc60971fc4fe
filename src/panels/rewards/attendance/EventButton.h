// The lobby's way to the attendance calendar. It bears a badge while a new day waits to be shown.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"

class EventButton : public Component {
public:
    /// Hides the button while no event is running.
    void Init();
    void OnClickBtn();

    void OnCreated() override;
    void OnEnabled() override { WatchCache(); }

    static void Describe(auto& d) {
        d.Field("btn", &EventButton::btn);
        d.Field("newNotice", &EventButton::newNotice);
    }

    Ref<engine::Button> btn;
    Ref<Object> newNotice;

private:
    void WatchCache();
    Routine CheckNewMessage();

    bool isEventOpen_ = false;
    engine::RoutineHandle newNoticeChecker_;
};
