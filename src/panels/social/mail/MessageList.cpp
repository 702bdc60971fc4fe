/*
 * Shows the mails as rows, sends a tapped one to the server as read, and takes rows out again. A
 * tap dispatches an event that makes MessageList stop its expiry check, then calls ReadMail. On
 * success another event brings the mail's id back to the list, which opens a popup for it and
 * drops the row once that popup closes, turning the check on again. Rows and list talk only
 * through these events, and the mail id is what links them.
 */
#include "panels/social/mail/MessageList.h"

#include "core/text/Localization2.h"
#include "core/time/TimeUtil.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "panels/rewards/confirm/RewardPanels.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"
#include "ui/common/PanelConfirmBase.h"
#include "ui/widgets/MissingWidgets.h"

#include <algorithm>

namespace {

const DMail& MailOf(const ScrollViewItemBase::Data& record) {
    return dynamic_cast<const ItemMessageList::Entry&>(*record).mailInfo;
}

// Gives back whichever popup was opened, so the caller can wait for its closing, or an empty
// reference when none opened.
Ref<BasePanel> ShowReadMail(const DMail& mail) {
    if (mail.type == MsgType::KeyRequest) {
        const auto sent = PopupControl::OpenPopup<PanelConfirmBase>(TYPE_POPUP::keySendConfirm);
        if (sent) sent->Init();
        return sent;
    }
    const auto reward = PopupControl::OpenPopup<PanelMsgReward>(TYPE_POPUP::messageReward);
    if (reward) reward->Init(mail);
    return reward;
}

}  // namespace

void ItemMessageList::SetData(Data record) {
    ScrollViewItemBase::SetData(record);
    const DMail& mail = MailOf(record);
    const std::string days = TimeUtil::ConvertTimeToDay(mail.RemainTime());
    lbMessage->SetText(mail.title);
    // The day count follows the text key after a bar. "0" and "1" share one key and other counts
    // take the second, so "3" gives "@AD_0251|3".
    lbRemainTime->SetText(Localization2::Get(days == "1" || days == "0" ? "@AD_0306|" + days : "@AD_0251|" + days));
}

void ItemMessageList::OnClick_Confirm() {
    // Copied, because the reply comes later and this row may hold another record by then.
    const std::string id = MailOf(data).mailId;
    const auto onReply = [id](const Dict&) {
        PopupControl::ToggleMiniLoadingPopup(false);
        G.DispatchEvent(EventCreator::SuccessMsgRead(id));
    };
    const auto onError = [](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        G.DispatchEvent(EventCreator::ErrorMsgRead());
    };
    // Goes out before the request, so the list has stopped its expiry check before a reply can
    // come and the mail cannot expire out of the list in between.
    G.DispatchEvent(EventCreator::ClickMsgConfirm());
    DRequestParam rp;
    rp.Add("mail", id);
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().ReadMail(rp, onReply, onError);
}

void ItemMessageList::OnCreated() {
    ReportMissing(
        {{"imgIcon", imgIcon}, {"lbMessage", lbMessage}, {"btnConfirm", btnConfirm}, {"lbRemainTime", lbRemainTime}});
    if (btnConfirm) btnConfirm->onClick.Set({this, &ItemMessageList::OnClick_Confirm});
}

void MessageList::Init(DataList mails) {
    ScrollViewBase::Init("Scene/PanelItems/ItemMessageList", std::move(mails));
    // A tap on an earlier set of mails may have left the check off.
    TurnOn_CheckExpiredMsg();
}

int MessageList::FindDataIndex(const std::string& mailId) const {
    const auto found = std::ranges::find(itemDataList, mailId, [](const Data& each) { return MailOf(each).mailId; });
    return found == itemDataList.end() ? -1 : found - itemDataList.begin();
}

int MessageList::FindDataID(const std::string& mailId) const {
    const int index = FindDataIndex(mailId);
    // The index only leads to the record; GetData and RemoveData are given its dataID.
    return index < 0 ? -1 : itemDataList[index]->dataID;
}

void MessageList::OnCreated() {
    if (!G.ED) return;
    G.ED->AddEventListener(PlimboEventType::SUCCESS_MSG_READ, this, &MessageList::OnSuccessMsgRead);
    G.ED->AddEventListener(PlimboEventType::CLICK_MSG_CONFIRM, this, &MessageList::OnClickMsgConfirm);
}

// Not in `Init`: a routine ends whenever another panel hides this one.
void MessageList::OnEnabled() {
    // Enabling again must not leave two routines running.
    expiry_.Stop();
    expiry_ = StartRoutine(CheckExpiredMsg());
}

Routine MessageList::CheckExpiredMsg() {
    while (true) {
        co_await engine::Seconds(0.1);
        // The routine keeps running while the check is off and merely skips its turn, so turning
        // it on takes effect within a tenth of a second.
        if (!stopCheckingExpiredMsg_) RemoveExpired();
    }
}

void MessageList::RemoveExpired() {
    DataList rest = itemDataList;
    // Works on a copy and hands it over only if something was removed; otherwise the list would be
    // set anew ten times a second.
    if (std::erase_if(rest, [](const Data& each) { return MailOf(each).RemainTime() < 1; })) SetDataList(rest);
}

void MessageList::OnSuccessMsgRead(const EUIEvent& event) {
    const Data record = GetData(FindDataID(event.msgID));
    // The tap turned the check off, so it must come on again even when the mail is not in this
    // list.
    if (!record) return TurnOn_CheckExpiredMsg();

    // Holds the record itself, which keeps it alive until the popup closes, whatever happens to
    // the list meanwhile.
    const auto putAway = [this, record] {
        RemoveData(record->dataID);
        TurnOn_CheckExpiredMsg();
    };
    const Ref<BasePanel> panel = ShowReadMail(MailOf(record));
    // With no popup there is no closing to wait for, so the row goes at once.
    if (!panel) return putAway();
    panel->OnClosePanel = {this, putAway};
}
