/*
 * Fills one card for each reward it has room for, then plays the clip made for that number of
 * cards.
 */
#include "panels/shop/purchase/PanelPackageCards.h"

#include "enginekit/animation/AnimationEndListener.h"
#include "panels/rewards/card/ItemInfo.h"

void PanelPackageCards::InitPanel() {
    autoStartTween = false;
    AddClick(btnClose, &PanelPackageCards::OnClick_Close);
    BasePanel::InitPanel();
}

void PanelPackageCards::DealCards(const std::vector<DReward>& rewards, Action onDealt) {
    // The lower bound turns an empty list into one card, and the upper one keeps the index inside
    // itemInfoList: with five slots, seven rewards deal five.
    const size_t count = std::clamp<size_t>(rewards.size(), 1, itemInfoList.size());
    for (size_t i = 0; i < count; ++i) {
        ItemInfo& card = count == 1 ? *soloCard : *itemInfoList[i];
        card.object().SetActive(true);
        card.Init(rewards.empty() ? ItemInfo::OrNoAds(nullptr) : rewards[i]);
    }
    animCards->Play(fmt::format("LAni_PackagePurchaseCards0{}", count), std::move(onDealt));
}
