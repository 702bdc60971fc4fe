/*
 * Fills the rows of the league and the slots of the tournament from user records. A ranking row
 * takes the place from its record and asks the local API what that place earns and where it leads.
 * A reward row only compares ids to find the player's place. A tournament slot is filled in two
 * steps, first the player and then the result, and the second step may hide what the first has
 * shown.
 */
#include "panels/social/ranking/LeagueRows.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "panels/social/friends/PanelFriendInfo.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "ui/widgets/WidgetUtil.h"

namespace {

bool IsThePlayer(const DUser& user) {
    // The uid "-1" counts as the player whatever uid `G.ME` has, and is tested first, so `G.ME` is
    // not read for it.
    return user.uid == "-1" || user.uid == G.ME->uid;
}

// Rows are used again, so a country without a flag must not keep that of the player before.
void ShowFlag(engine::Sprite& flag, const std::string& country) {
    // The country is also the name of its sprite, so one that the art lacks hides the flag just as
    // an empty one does.
    const bool hasFlag = !country.empty() && engine::SpriteArt::Find(country);
    flag.object().SetActive(hasFlag);
    if (hasFlag) flag.SetSpriteName(country);
}

void ShowIfThere(Ref<Object> mark, bool shown) {
    if (mark) mark->SetActive(shown);
}

}  // namespace

bool ItemGlobalRankList::Entry::isMe() const {
    return IsThePlayer(info);
}

void ItemGlobalRankList::SetData(Data record) {
    ScrollViewItemBase::SetData(record);
    const Entry& entry = dataAs<Entry>();
    const DUser& user = entry.info;
    lblRank->SetText(std::to_string(user.racRank));
    // Medals are counted from 1: rank 2 shows only the second, and a rank beyond the last medal
    // hides them all.
    for (int place = 1; const Ref<Object>& medal : widMedals) medal->SetActive(place++ == user.racRank);
    ShowFlag(*sprFlag, user.country);
    lblName->SetText(user.name);
    pictureSetter->Set(user);
    sprMyRank->SetActive(entry.isMe());
    lblScore->SetText(std::to_string(user.racScore));
    lblScore->object().SetActive(showScore);
    ShowReward(user.racRank);
    ShowNextWeek(user.racRank);
}

void ItemGlobalRankList::OnClick_Show() {
    PanelFriendInfo::Open(dataAs<Entry>().info);
}

void ItemGlobalRankList::ShowReward(int place) {
    // With `showReward` off the reward stays empty, which looks the same as a place that earns
    // nothing: both widgets are hidden.
    const auto reward = showReward ? GSApi::local().GetLeagueRankReward(place) : std::nullopt;
    const auto mark = [&](TYPE_REWARD type, Object& widget, engine::Label& amount) {
        // The widget is active only if there is a reward of this type, so the next line can read
        // `reward`. For 50 coins the coin widget shows "50" and the cube is hidden.
        widget.SetActive(reward && reward->rt == type);
        if (widget.activeSelf()) amount.SetText(std::to_string(reward->ra));
    };
    mark(TYPE_REWARD::coin, *widRewardCoin, *lblRewardCoin);
    mark(TYPE_REWARD::cube, *widRewardCube, *lblRewardCube);
}

void ItemGlobalRankList::ShowNextWeek(int place) {
    // Only the sign counts: above 0 is up, below 0 is down, and 0 holds the place. With `showNext`
    // off all three marks are hidden.
    const int move = GSApi::local().GetLeagueMove(place);
    widNextUp->SetActive(showNext && move > 0);
    widNextDown->SetActive(showNext && move < 0);
    widNextHold->SetActive(showNext && move == 0);
}

void ItemRankRewardList::SetData(Data record) {
    ScrollViewItemBase::SetData(record);
    const Entry& entry = dataAs<Entry>();
    lblRank->SetText(entry.info.name());
    lblRewardAmt->SetText(Format("{0:#}", entry.reward.amount));
    iconReward->SetSpriteName(entry.reward.icon);
    // Item 1 marks the row with the player's place, item 0 the others. The default of -1 matches
    // no row as long as the ids start from 0.
    WidgetUtil::ToggleItems(stateList, entry.myRankDataID == entry.dataID ? 1 : 0, true);
}

void ItemTournamentUser::Init(const DUser& player, bool isLastRecord) {
    user = player;
    if (lblUserId) lblUserId->object().SetActive(false);
    if (widProfile) {
        // `SetResult` may have hidden the picture for an earlier winner, so a slot that is filled
        // again has to show it. For the same reason `Init` comes before `SetResult`.
        widProfile->object().SetActive(true);
        widProfile->Set(user);
    }
    if (sprFlag) ShowFlag(*sprFlag, user.country);
    if (lblName) lblName->SetText(user.name);
    ShowIfThere(widMe, isLastRecord && IsThePlayer(user));
}

void ItemTournamentUser::SetResult(bool show, bool isWinner, bool isWinnerPrev) {
    if (show && isWinner && widProfile) widProfile->object().SetActive(false);  // they have moved on to the next round
    ShowIfThere(widWin, show && isWinner);
    ShowIfThere(widLoose, show && !isWinner);
    // A loser who won the round before gets this mark besides `widLoose`. With `show` false all
    // three marks are hidden.
    ShowIfThere(widWinPrev, show && !isWinner && isWinnerPrev);
}

void ItemTournamentUser::OnClick_Show() {
    PanelFriendInfo::Open(user);
}

void ItemTournamentUser::OnCreated() {
    if (btnShow) btnShow->onClick.Set({this, &ItemTournamentUser::OnClick_Show});
}
