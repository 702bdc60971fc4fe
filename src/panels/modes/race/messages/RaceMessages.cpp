#include "panels/modes/race/messages/RaceMessages.h"

#include "core/collections/ListExtensions.h"
#include "model/G.h"
#include "model/records/DFriend.h"
#include "model/records/Reading.h"
#include "panels/social/races/RivalRows.h"

#include <algorithm>

namespace {

using Message = ItemRaceMsgList::Entry;
using Messages = std::vector<std::shared_ptr<Message>>;

std::shared_ptr<Message> MakeMessage(int id, Ref<BasePanel> panel, CheckedPtr<DUser> user) {
    const auto message = std::make_shared<Message>(id);
    message->parentPanel = panel;
    message->info = std::move(user);
    return message;
}

bool HasUser(const Messages& messages, const std::string& uid) {
    return std::ranges::any_of(messages, [&](const auto& each) { return each->info->uid == uid; });
}

CheckedPtr<DUserPvp> WhoOwesAnAnswer(const DUser& user) {
    const auto waiting = MakeChecked<DUserPvp>();
    user.CopyTo(*waiting);
    waiting->turn = -1;
    return waiting;
}

}  // namespace

void RaceMsgList::Init(Ref<BasePanel> parentPanel, const Dict& json) {
    const auto ghosts = Reading::ReadOr(json, "ghosts", std::vector<std::string>());
    const auto wait = Reading::ReadOr(json, "wait", std::vector<std::string>());

    Messages received, others, waiting;
    for (const Value& each : Reading::ListOf(json.Has("messages") ? json["messages"] : Value())) {
        const auto sender = MakeChecked<DUserPvp>();
        sender->UpdateByJson(each.AsDict());
        received.push_back(MakeMessage(std::ssize(received), parentPanel, sender));
    }
    for (int id = -1; const DFriend::User& user : G.FRIENDS->GetGameUsers()) {
        ++id;
        if (HasUser(received, user->uid)) continue;
        if (ListExtensions::Has(wait, user->uid)) {
            waiting.push_back(MakeMessage(id, parentPanel, WhoOwesAnAnswer(*user)));
        } else {
            others.push_back(MakeMessage(id, parentPanel, user));
            others.back()->hasGhost = ListExtensions::Has(ghosts, user->uid);
        }
    }
    std::ranges::stable_sort(others, std::greater(), [](const auto& each) { return each->info->racScore; });

    DataList records(received.begin(), received.end());
    records.insert(records.end(), others.begin(), others.end());
    records.insert(records.end(), waiting.begin(), waiting.end());
    ScrollViewBase::Init("Scene/PanelItems/ItemRaceMsgList", std::move(records));
}

void Race2FriendList::Init(Ref<BasePanel> /*parentPanel*/, const Dict& json) {
    DataList records;
    for (const Value& each : json["users"].AsList()) {
        const auto row = std::make_shared<ItemRace2FriendList::Entry>(std::ssize(records));
        row->userInfo.UpdateByJson(each.AsDict());
        records.push_back(row);
    }
    ScrollViewBase::Init("Scene/PanelItems/ItemRace2FriendList", std::move(records));
}

void RaceMsgSender::OnClick_Shuffle() {
    curMsgIndex_ = (curMsgIndex_ + 1) % static_cast<int>(msgList.size());
    ShowMessage();
}

void RaceMsgSender::OnCreated() {
    if (!btnSend) Log::Error("btnSend is null");
    if (!btnMsgShuffle) Log::Error("btnMsgShuffle is null");
    if (msgList.empty()) return Log::Error("0 == msgList.Count");
    if (btnSend) btnSend->onClick.Set({this, &RaceMsgSender::OnClick_Send});
    if (btnMsgShuffle) btnMsgShuffle->onClick.Set({this, &RaceMsgSender::OnClick_Shuffle});
    ShowMessage();
}

void RaceMsgSender::ShowMessage() {
    for (int index = 0; const Ref<engine::Label>& message : msgList) {
        message->object().parent()->SetActive(index++ == curMsgIndex_);
    }
}
