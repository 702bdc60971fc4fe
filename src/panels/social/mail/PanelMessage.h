// The mailbox. The server on the device keeps no mail, and with it the panel leaves as soon as it has opened.
#pragma once

#include "panels/social/mail/MessageList.h"
#include "ui/common/PlainPanel.h"

class PanelMessage : public PlainPanel {
public:
    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelMessage::btnClose);
        d.Field("emptyMsgNotice", &PanelMessage::emptyMsgNotice);
        d.Field("messageList", &PanelMessage::messageList);
    }

    Ref<engine::Button> btnClose;
    Ref<Object> emptyMsgNotice;
    Ref<MessageList> messageList;

protected:
    void InitPanel() override;

private:
    void RequestMailList();
    void OnMailList(const Dict& reply);
    void OnMailListRefused();
    void OnErrorMsgRead(const EUIEvent&) { Close(); }
};
