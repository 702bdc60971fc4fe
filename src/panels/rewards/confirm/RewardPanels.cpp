/*
 * Gives the reward panels their sources: a quest, a mail, a list of rewards, or the crazy lobby's
 * record. Where one reward is enough, the work is passed on to the `Init` of the base class. The
 * two plain panels only put numbers into labels.
 */
#include "panels/rewards/confirm/RewardPanels.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DMail.h"
#include "model/records/DQuest.h"
#include "model/records/Reading.h"

void PanelAchievementReward::Init(const DQuest& achievementInfo) {
    Init(achievementInfo.reward);
}

void PanelAdRewardConfirm::Init(const DReward& reward) {
    PanelRewardConfirmBase::Init(reward);
    itemInfo2->object().SetActive(false);
}

void PanelAdRewardConfirm::Init(const std::vector<DReward>& rewardList) {
    // A list of one takes the path for a single reward, which hides the second card. An empty list
    // shows what `OrNoAds` makes of null.
    if (rewardList.size() < 2) return Init(rewardList.empty() ? ItemInfo::OrNoAds(nullptr) : rewardList.front());
    StartTweenDelay([this, rewardList] {
        itemInfo->Init(rewardList[0]);
        itemInfo2->Init(rewardList[1]);
        for (const Ref<ItemInfo>& card : {itemInfo, itemInfo2}) {
            card->object().SetParent(&grid->object(), engine::Keep::localPose);
            card->object().SetActive(true);
        }
        // Comes after both cards are in the grid and active, so that it places the pair.
        grid->Reposition();
    });
}

void PanelMsgReward::Init(const DMail& msgInfo) {
    Init(msgInfo.reward);
}

void PanelRaceClearReward::Close() {
    // Closing is refused as long as the entrance tweens keep the button hidden.
    if (!IsCloseBtnEnabled()) return;
    StopRewardTweens();
    DestroyWithTween();
}

CheckedPtr<DReward> PanelCrazyRewardPreview::GetRewardInfo() const {
    return G.LOBBY_CRA->reward;
}

void PanelLevelUp::Init(std::string_view json) {
    const Dict values = Reading::ParseDict(json);
    lblLevel->SetText(ToText(values["level"]));
    lblFruitScore->SetText(ToText(values["score"]));
}

void PanelWatchAdResult::Init(int amount) {
    StartTweenDelay([this, amount] { lblAmount->SetText(Format("+ {0}", amount)); });
}

void PanelWatchAdResult::InitPanel() {
    autoStartTween = false;
    BasePanel::InitPanel();
}
