/*
 * Shows an offer's picture by switching on parts that Reset has switched off. The text param picks
 * one of three paths: a texture, the first reward with its amount, or one to three reward slots.
 * Each slot then picks its own widget by reward type.
 */
#include "panels/shop/packs/EventShopProductImage.h"

#include "constants/TemplateUtil.h"
#include "storage/ResourceAssetProvider.h"

#include <algorithm>

namespace {

void ShowTexture(const Ref<engine::Picture>& picture, const std::string& path) {
    picture->object().SetActive(true);
    Zelkin::ResourceAssetProvider::SetTexture(picture, path);
}

}  // namespace

void EventShopProductImage::ProductImage::Set(const DReward& reward) const {
    switch (reward.type) {
        case TYPE_REWARD::car: return ShowTexture(plimboImg, "image/car/" + TemplateUtil::GetCarImg(reward.param));
        case TYPE_REWARD::pet: return ShowTexture(petImg, "image/pet/" + TemplateUtil::GetPetImg(reward.param));
        default: itemImg->object().SetActive(true); itemImg->SetSpriteName(reward.icon);
    }
}

void EventShopProductImage::ProductImage::Reset() const {
    for (Object* each : {&plimboImg->object(), &petImg->object(), &itemImg->object()}) each->SetActive(false);
}

void EventShopProductImage::Set(const std::string& param, std::vector<DReward>& rewardList) {
    // The setters below switch parts on but not off, so without this a reused picture would keep
    // the parts of its last offer.
    Reset();
    if (param.starts_with("Images/")) return SetTextureImg(param);
    if (param == "0") return SetAdReward(rewardList);

    std::vector<const ProductImage*> slots;
    if (param == "1") slots = {&set1Image};
    if (param == "2") slots = {&set2FirstImage, &set2SecondImage};
    if (param == "3") slots = {&set3FirstImage, &set3SecondImage, &set3ThirdImage};
    // This reorders the caller's own list, not a copy.
    if (slots.size() > 1) SortRewardList(rewardList);
    // The shorter side sets the limit: "3" with two rewards fills two slots, and an unknown param
    // leaves slots empty and shows nothing.
    for (size_t i = 0; i < std::min(slots.size(), rewardList.size()); ++i) slots[i]->Set(rewardList[i]);
}

void EventShopProductImage::Reset() {
    webImg->object().SetActive(false);
    adRewardRoot->SetActive(false);
    for (const ProductImage* slot :
         {&set1Image, &set2FirstImage, &set2SecondImage, &set3FirstImage, &set3SecondImage, &set3ThirdImage}) {
        slot->Reset();
    }
}

void EventShopProductImage::SetTextureImg(const std::string& path) {
    ShowTexture(webImg, path);
}

void EventShopProductImage::SetAdReward(const std::vector<DReward>& rewards) {
    if (rewards.empty()) return;
    adRewardRoot->SetActive(true);
    adRewardIcon->SetSpriteName(rewards.front().icon);
    lblAdRewardAmount->SetText(std::to_string(rewards.front().amount));
}

void EventShopProductImage::SortRewardList(std::vector<DReward>& rewards) {
    std::ranges::stable_sort(rewards, {}, [](const DReward& reward) {
        // false sorts before true, so a car's key starts (false, true), a pet's (true, false) and
        // the rest (true, true), ordered by type. Rewards of equal type keep their order.
        return std::tuple(reward.type != TYPE_REWARD::car, reward.type != TYPE_REWARD::pet, reward.type);
    });
}
