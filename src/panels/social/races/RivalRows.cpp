/*
 * Fills the rows of possible opponents and opens a duel or the player's details from them. The
 * first kind of row changes its look with the type of its record: a plain user is a friend, a
 * `DUserPvp` is a challenge under way. The second kind has one look for all its entries. In both,
 * the buttons are bound once and read the current entry at the click.
 */
#include "panels/social/races/RivalRows.h"

#include "constants/TemplateUtil.h"
#include "core/text/Localization2.h"
#include "panels/social/friends/PanelFriendInfo.h"
#include "storage/ResourceAssetProvider.h"

namespace {

constexpr int TheirTurn = -1;  // the player's challenge has no answer yet

void ShowUnitsOf(const DUser& user, Ref<engine::Picture> car, Ref<engine::Picture> pet) {
    Zelkin::ResourceAssetProvider::SetTexture(car, TemplateUtil::GetCarImg(user.carMid), "image/car");
    Zelkin::ResourceAssetProvider::SetTexture(pet, TemplateUtil::GetPetImg(user.petMid), "image/pet");
}

}  // namespace

void ItemRaceMsgList::SetData(Data record) {
    ScrollViewItemBase::SetData(record);
    const Entry& entry = dataAs<Entry>();
    const DUser& user = *entry.info;
    object().Get<ProfilePictureSetter>()->Set(user);
    lblName->SetText(user.name);
    lblRaceScore->SetText(std::to_string(user.racScore));
    // `texCar` answers for both pictures, so a template that has it must have `texPet` too.
    if (texCar) ShowUnitsOf(user, texCar, texPet);

    // The cast gives null for a plain friend, and this picks one of three states. A friend shows
    // `widAttack`, a turn of -1 shows `widWait`, and another turn, such as 0, shows `widRematch`.
    const auto* duel = dynamic_cast<const DUserPvp*>(&user);
    widAttack->SetActive(!duel);
    widWait->SetActive(duel && duel->turn == TheirTurn);
    widRematch->SetActive(duel && duel->turn != TheirTurn);
    if (!duel) {
        // Just one of the two buttons shows. They differ for the eye only, since both run the same
        // handler.
        btnChallenge->object().SetActive(!entry.hasGhost);
        btnChallenge2->object().SetActive(entry.hasGhost);
    } else if (duel->turn != TheirTurn) {
        // Turns count from 0 but are shown from 1: turn 0 gives "@AD_0357|1".
        lblTurn->SetText(Localization2::Get("@AD_0357|" + std::to_string(duel->turn + 1)));
    }
}

Duel ItemRaceMsgList::challenge() const {
    const Entry& entry = dataAs<Entry>();
    // The sign in front of the uid is how the duel carries `hasGhost`: uid "42" becomes "-42" with
    // a recorded race and stays "42" without.
    return {TYPE_PVP::challenge, (entry.hasGhost ? "-" : "") + entry.info->uid};
}

void ItemRaceMsgList::OnClick_Detail() {
    PanelFriendInfo::Open(*dataAs<Entry>().info);
}

void ItemRaceMsgList::OnCreated() {
    btnChallenge->onClick.Set({this, &ItemRaceMsgList::OnClick_Challenge});
    btnChallenge2->onClick.Set({this, &ItemRaceMsgList::OnClick_Challenge});
    btnRevenge->onClick.Set({this, &ItemRaceMsgList::OnClick_Revenge});
    btnDetail->onClick.Set({this, &ItemRaceMsgList::OnClick_Detail});
}

void ItemRace2FriendList::SetData(Data record) {
    ScrollViewItemBase::SetData(record);
    // The entry holds a `DUserPvp`, but its turn plays no part here, so the row needs no states.
    const DUser& user = dataAs<Entry>().userInfo;
    lblName->SetText(user.name);
    object().Get<ProfilePictureSetter>()->Set(user);
    ShowUnitsOf(user, plimboIcon, petIcon);
}

void ItemRace2FriendList::OnClick_ShowInfo() {
    PanelFriendInfo::Open(dataAs<Entry>().userInfo);
}

void ItemRace2FriendList::OnCreated() {
    btnShowInfo->onClick.Set({this, &ItemRace2FriendList::OnClick_ShowInfo});
    btnChallenge->onClick.Set({this, &ItemRace2FriendList::OnClick_Challenge});
}
