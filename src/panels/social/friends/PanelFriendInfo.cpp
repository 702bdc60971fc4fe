/*
 * Opens a player's profile and fills it from a DUser record. Open creates the popup and passes the
 * record to Init, which puts off Fill through StartTweenDelay. The totals beside the collected
 * counts do not come from the player but from the card tables and the adventure lobby.
 */
#include "panels/social/friends/PanelFriendInfo.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "storage/tables/Tables.h"
#include "ui/PopupControl.h"
#include "ui/widgets/MissingWidgets.h"

namespace {

// With 30 of 120 the label reads "30 / 120" and the bar stands at 0.25. The cast keeps the
// division from being done in integers, and a total of 0 leaves the bar empty instead of dividing
// by it.
void ShowCollected(engine::Label& label, engine::ProgressBar& bar, int count, int total) {
    label.SetText(Format("{0} / {1}", count, total));
    bar.SetValue(total > 0 ? float(count) / total : 0);
}

}  // namespace

void PanelFriendInfo::Open(const DUser& user) {
    if (const auto panel = PopupControl::OpenPopup<PanelFriendInfo>(TYPE_POPUP::friendInfo)) panel->Init(user);
}

void PanelFriendInfo::Init(const DUser& user) {
    // The record is captured by value, because the caller's reference may be gone when Fill runs.
    StartTweenDelay([this, user] { Fill(user); });
}

void PanelFriendInfo::OnClick_Nickname() {
    const Ref<BasePanel> panel = PopupControl::OpenPopup(TYPE_POPUP::nickname);
    // The name is read when the popup closes, not when it opens, so a name changed there shows at
    // once.
    if (panel) panel->OnClosePanel = {this, [this] { lbName->SetText(G.ME->name); }};
}

void PanelFriendInfo::InitPanel() {
    // Init starts the tween itself, through StartTweenDelay.
    autoStartTween = false;
    ReportMissing({
        {"lbName", lbName},
        {"btnClose", btnClose},
        {"lbClearStage", lbClearStage},
        {"lbRaceRank", lbRaceRank},
        {"lbRacePoint", lbRacePoint},
        {"lbCharacterNum", lbCharacterNum},
        {"pbCharacterNum", pbCharacterNum},
        {"lbPetNum", lbPetNum},
        {"pbPetNum", pbPetNum},
        {"lbStarNum", lbStarNum},
        {"pbStarNum", pbStarNum},
    });
    AddClick(btnClose, &PanelFriendInfo::Close);
    BasePanel::InitPanel();
}

void PanelFriendInfo::Fill(const DUser& user) {
    lbName->SetText(user.name);
    lbClearStage->SetText(std::to_string(user.finalClearedStageId));
    lbRaceRank->SetText(user.racRank >= 1 ? std::to_string(user.racRank) : "-");  // 0 has not raced yet
    lbRacePoint->SetText(std::to_string(user.racScore));
    ShowCollected(*lbCharacterNum, *pbCharacterNum, user.carCount, TableCardCar::instance().count());
    ShowCollected(*lbPetNum, *pbPetNum, user.petCount, TableCardPet::instance().count());
    // G.LOBBY_ADV is read without a test, so it must be set before a profile is filled.
    ShowCollected(*lbStarNum, *pbStarNum, user.totalStar, G.LOBBY_ADV->starLimit);
    pictureSetter->Set(user);
    plimboView->CreateModel(user.carMid);
    petView->CreateModel(user.petMid);
}
