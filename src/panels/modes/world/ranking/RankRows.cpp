/*
 * Writes a user's standing into a ranking row. The row on the stage panels picks one of three
 * layouts by who the user is, while the lobby's row has a single set of labels; both share
 * WriteStanding.
 */
#include "panels/modes/world/ranking/RankRows.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "panels/social/friends/PanelFriendInfo.h"

namespace {

// The values index contentsList, so their order must match that list.
enum RowLayout { MeAtTop, SomebodyElse, MeFurtherDown };

RowLayout LayoutFor(const DUser& user) {
    if (user.uid != G.ME->uid) return SomebodyElse;
    // The player at rank 2 gets MeAtTop, at rank 5 MeFurtherDown.
    return user.advRank <= 3 ? MeAtTop : MeFurtherDown;
}

void WriteStanding(const auto& row, const DUser& user) {
    row.nameLabel->SetText(user.name);
    row.rankLabel->SetText(std::to_string(user.advRank));
    row.scoreLabel->SetText(ToText(user.advScore, "N0"));
}

}  // namespace

void ItemAdvStageRank::Init(const DUser& user) {
    // Kept for OnClick_Detail, which opens the profile later.
    data = user;
    // The row may still show another layout from an earlier user.
    Reset();
    const Contents& layout = contentsList.at(LayoutFor(user));
    layout.root->SetActive(true);
    WriteStanding(layout, user);
    layout.picture->Set(user);
    for (const Ref<engine::Button>& button : btnDetailList)
        button->onClick.Set({this, &ItemAdvStageRank::OnClick_Detail});
}

void ItemAdvStageRank::Reset() {
    for (const Contents& layout : contentsList) layout.root->SetActive(false);
}

void ItemAdvStageRank::OnClick_Detail() {
    PanelFriendInfo::Open(data);
}

void ItemStageRank::SetData(const DUser& user) {
    WriteStanding(*this, user);
}
