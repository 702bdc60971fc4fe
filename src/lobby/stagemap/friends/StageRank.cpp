/*
 * Turns the server's ranking into a list of user records and shows it through a few rows that are
 * used over and over. Init updates the player's rank, resolves each entry with RankedUser, creates
 * the rows and sets up the wrapping list. From then on the list asks OnUpdateListItem to fill a
 * row whenever it comes to stand for another user.
 */
#include "lobby/stagemap/friends/StageRank.h"

#include "engine/ui/ScrollView.h"
#include "engine/ui/WrapContent.h"
#include "model/G.h"
#include "model/records/DFriend.h"
#include "model/records/DUserMe.h"
#include "panels/modes/world/ranking/RankRows.h"
#include "storage/ResourceAssetProvider.h"

namespace {

/// The record that the game has of that user already, or else a new one.
CheckedPtr<DUser> RankedUser(const Dict& entry) {
    // The entry is read into a fresh record first, to learn whose it is. That record is kept only
    // if the user is neither the player nor known already.
    const auto stranger = MakeChecked<DUserFriend>();
    stranger->UpdateByJson(entry);
    if (stranger->uid == G.ME->uid) {
        G.ME->UpdateByJson(entry);
        return G.ME;
    }
    const DFriend::User known = G.FRIENDS->GetUser(stranger->uid, true);
    if (known) known->UpdateRank(entry);
    return known ? known : stranger;
}

}  // namespace

void StageRank::Init(const List& ranks, const Dict& me) {
    G.ME->UpdateRank(me);
    // The player's own rank has been taken over even so; only the list is left as it is.
    if (ranks.empty()) return;
    for (const Value& entry : ranks) itemDataList_.push_back(RankedUser(entry.AsDict()));

    Object& container = *object().FindChild("ScrollView/Container");
    CreateRows(container);
    engine::WrapContent& list = *container.Get<engine::WrapContent>();
    // The indices run downwards from 0. Eight users give -7 to 0, and OnUpdateListItem takes the
    // absolute value, so -7 shows the eighth. The signed size matters: an unsigned one would wrap.
    list.minIndex = 1 - std::ssize(itemDataList_);
    list.maxIndex = 0;
    list.onItem = {this, &StageRank::OnUpdateListItem};
    // The rows must exist by now, or there would be nothing to sort.
    list.SortByName();
    engine::ScrollView::Around(container).disableDragIfFits = true;
}

void StageRank::CreateRows(Object& container) const {
    const Ref<Object> row = Zelkin::ResourceAssetProvider::Load("Scene/PanelItems/ItemStageRank");
    // Three users get three rows; eight get five, which take turns.
    for (int index = 0; index < std::min<int>(std::ssize(itemDataList_), ITEM_MAX_NUM); ++index) {
        row->Instantiate(&container)->Get<ItemStageRank>()->Init(index);
    }
}

void StageRank::OnUpdateListItem(Object& item, int /*realIndex*/, int dataIndex) {
    item.Get<ItemStageRank>()->SetData(*itemDataList_.at(std::abs(dataIndex)));
}
