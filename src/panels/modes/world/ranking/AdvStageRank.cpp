/*
 * Fills a short ranking of the player and friends from a server reply, and runs the widget's two
 * slides. Init hides the rows, stores the player's own standing, gathers the entries to show and
 * then fills one row for each. The open and close buttons move one tween, while PlayAct and
 * SkipAct drive the other as a step in a longer sequence.
 */
#include "panels/modes/world/ranking/AdvStageRank.h"

#include "model/G.h"
#include "model/records/DFriend.h"
#include "model/records/DUserMe.h"

#include <algorithm>

namespace {

/// The best of the player's own circle. What the list says about a friend is kept in that friend's record too.
std::vector<DUser> CollectRanked(const List& entries) {
    std::vector<DUser> users;
    for (const Value& entry : entries) {
        // Counts the users kept, not the entries read, so guests that are passed over take no
        // place.
        if (std::ssize(users) == AdvStageRank::RANK_MAX_NUM) break;
        DUserFriend user;
        user.UpdateByJson(entry.AsDict());
        if (AdvStageRank::IsGuest(user.uid)) continue;
        user.UpdateRank(entry.AsDict());
        if (const DFriend::User known = G.FRIENDS->GetUser(user.uid, true)) known->UpdateRank(entry.AsDict());
        users.push_back(user);
    }
    return users;
}

}  // namespace

void AdvStageRank::Init(const Value& ranks, const Value& myRank) {
    for (const Ref<ItemAdvStageRank>& row : rankItemList) row->object().SetActive(false);
    // Done before the early return and before the check below, which reads the player's rank.
    if (myRank.Is<Dict>()) G.ME->UpdateRank(myRank.AsDict());
    const bool hasRanks = ranks.Is<List>() && !ranks.AsList().empty();
    if (title) title->SetActive(hasRanks);
    if (!hasRanks) return;
    SetRankOpenButtonState(true);

    std::vector<DUser> users = CollectRanked(ranks.AsList());
    // A rank of 0 or less adds no row. A ranked player missing from the list takes the last place:
    // friends at 1, 2 and 3 with the player at 8 give 1, 2 and 8.
    if (G.ME->advRank > 0 && std::ranges::count(users, G.ME->uid, &DUser::uid) == 0) {
        if (std::ssize(users) == RANK_MAX_NUM) users.pop_back();
        users.push_back(*G.ME);
    }
    for (size_t place = 0; place < users.size(); ++place) {
        // The checked access throws if the widget has fewer rows than there are users.
        rankItemList.at(place)->object().SetActive(true);
        rankItemList[place]->Init(users[place]);
    }
}

void AdvStageRank::InitFromReply(const Dict& reply) {
    // A missing key becomes a null value, which Init takes as nothing to show.
    const auto orNull = [&](std::string_view key) { return reply.Has(key) ? reply[key] : Value(); };
    Init(orNull("rankAll"), orNull("rankMe"));
}

void AdvStageRank::Reset() {
    tweenForAct->StopAt(0);
    for (const Ref<ItemAdvStageRank>& row : rankItemList) row->Reset();
}

void AdvStageRank::PlayAct(Action onEnd) {
    tweenForAct->onFinished.Set(std::move(onEnd));
    tweenForAct->PlayForward();
}

void AdvStageRank::SkipAct(const Action& onEnd) {
    // Jumps to the end of the slide, then calls onEnd directly instead of through the tween.
    tweenForAct->StopAt(1);
    onEnd();
}

void AdvStageRank::SetRankOpenButtonState(bool open) {
    if (!btnOpen || !btnClose) return;
    btnOpen->object().SetActive(open);
    btnClose->object().SetActive(!open);
}

bool AdvStageRank::IsGuest(const std::string& uid) {
    return uid != G.ME->uid && !G.FRIENDS->GetUser(uid, true);
}

void AdvStageRank::OnClick_Open() {
    SetRankOpenButtonState(false);
    moveTween->PlayForward();
}

void AdvStageRank::OnClick_Close() {
    SetRankOpenButtonState(true);
    moveTween->PlayReverse();
}

void AdvStageRank::OnCreated() {
    tweenForAct->SetEnabled(false);
    if (!btnOpen || !btnClose) return;
    btnOpen->onClick.Set({this, &AdvStageRank::OnClick_Open});
    btnClose->onClick.Set({this, &AdvStageRank::OnClick_Close});
    // Both stay hidden until Init finds ranks and shows the open button.
    btnOpen->object().SetActive(false);
    btnClose->object().SetActive(false);
}
