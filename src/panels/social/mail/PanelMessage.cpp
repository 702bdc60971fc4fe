/*
 * Asks the server for the mails as the mailbox opens and fills the list, or removes the panel when
 * the request is refused. Both answers wait for the opening tween, and each one takes down the
 * loading popup that RequestMailList put up. A failed read of a single mail closes the whole
 * panel.
 */
#include "panels/social/mail/PanelMessage.h"

#include "server/GSApi.h"
#include "ui/PopupControl.h"
#include "ui/widgets/MissingWidgets.h"

void PanelMessage::InitPanel() {
    autoStartTween = false;
    ReportMissing({{"btnClose", btnClose}});
    AddClick(btnClose, &PanelMessage::Close);
    Listen(PlimboEventType::ERROR_MSG_READ, &PanelMessage::OnErrorMsgRead);
    BasePanel::InitPanel();
    StartTweenDelay([this] { RequestMailList(); });
}

void PanelMessage::RequestMailList() {
    const auto onReply = [this](const Dict& reply) { DoAfterTweenCompleted([this, reply] { OnMailList(reply); }); };
    const auto onError = [this](TYPE_ERROR_MSG) { DoAfterTweenCompleted([this] { OnMailListRefused(); }); };
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().GetMailList({this, onReply}, {this, onError});
}

void PanelMessage::OnMailList(const Dict& reply) {
    PopupControl::ToggleMiniLoadingPopup(false);
    MessageList::DataList mails;
    for (const Value& item : reply["items"].AsList()) {
        // The size before the insertion becomes the dataID, so the ids run from 0 in the server's
        // order.
        mails.push_back(std::make_shared<ItemMessageList::Entry>(std::ssize(mails), DMail(item.AsDict())));
    }
    // Must come before the list is moved into Init, after which mails can no longer be asked
    // whether it is empty.
    emptyMsgNotice->SetActive(mails.empty());
    messageList->Init(std::move(mails));
}

void PanelMessage::OnMailListRefused() {
    PopupControl::ToggleMiniLoadingPopup(false);
    LazyDestroy();
}
