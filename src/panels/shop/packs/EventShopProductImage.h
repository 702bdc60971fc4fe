// The picture of an offer in the package shop: a drawing of its own, or what is in it.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "model/records/DReward.h"

class EventShopProductImage : public Component {
public:
    /// A place for one reward.
    struct ProductImage {
        void Set(const DReward& reward) const;
        void Reset() const;

        static void Describe(auto& d) {
            d.Field("plimboImg", &ProductImage::plimboImg);
            d.Field("petImg", &ProductImage::petImg);
            d.Field("itemImg", &ProductImage::itemImg);
        }

        Ref<engine::Picture> plimboImg, petImg;
        Ref<engine::Sprite> itemImg;
    };

    /// `param` is a texture below "Images/", "0" for the first reward with its amount, or "1" to "3" for so many
    /// rewards. From two on they are sorted first.
    void Set(const std::string& param, std::vector<DReward>& rewardList);
    void Reset();
    void SetTextureImg(const std::string& path);
    void SetAdReward(const std::vector<DReward>& rewards);
    /// Cars, pets, then the rest.
    static void SortRewardList(std::vector<DReward>& rewards);

    void OnCreated() override { Reset(); }

    static void Describe(auto& d) {
        d.Field("adRewardRoot", &EventShopProductImage::adRewardRoot);
        d.Field("adRewardIcon", &EventShopProductImage::adRewardIcon);
        d.Field("lblAdRewardAmount", &EventShopProductImage::lblAdRewardAmount);
        d.Field("webImg", &EventShopProductImage::webImg);
        d.Field("set1Image", &EventShopProductImage::set1Image);
        d.Field("set2FirstImage", &EventShopProductImage::set2FirstImage);
        d.Field("set2SecondImage", &EventShopProductImage::set2SecondImage);
        d.Field("set3FirstImage", &EventShopProductImage::set3FirstImage);
        d.Field("set3SecondImage", &EventShopProductImage::set3SecondImage);
        d.Field("set3ThirdImage", &EventShopProductImage::set3ThirdImage);
    }

    Ref<Object> adRewardRoot;
    Ref<engine::Sprite> adRewardIcon;
    Ref<engine::Label> lblAdRewardAmount;
    Ref<engine::Picture> webImg;
    ProductImage set1Image, set2FirstImage, set2SecondImage, set3FirstImage, set3SecondImage, set3ThirdImage;
};
