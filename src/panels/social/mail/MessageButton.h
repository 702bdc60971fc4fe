// The lobby's way to the mailbox, with the number of unread mails. Its button is off in the layout: no mail ever comes.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

class MessageButton : public Component {
public:
    void Init();
    void OnClick_Mail();

    void OnCreated() override { btn->onClick.Set({this, &MessageButton::OnClick_Mail}); }
    void OnEnabled() override { Init(); }
    void OnDisabled() override { newMsgChecker_.Stop(); }

    static void Describe(auto& d) {
        d.Field("btn", &MessageButton::btn);
        d.Field("newMsgNotice", &MessageButton::newMsgNotice);
        d.Field("lblNewMsgNum", &MessageButton::lblNewMsgNum);
    }

    Ref<engine::Button> btn;
    Ref<Object> newMsgNotice;
    Ref<engine::Label> lblNewMsgNum;

private:
    Routine CheckNewMsg();
    void UpdateBadge();

    int curNewMsgNum_ = -1;  // on show
    engine::RoutineHandle newMsgChecker_;
};
