// One offer of the package shop: the free box, or a package. Its row and the panels that buy it each keep one.
#pragma once

#include "model/records/DPrice.h"
#include "model/records/DReward.h"
#include "ui/widgets/ScrollViewItemBase.h"

struct EventShopProduct : ScrollViewItemBase::DataBase {
    enum class ProductType { None = -1, RandomBox, Package };

    EventShopProduct() : DataBase(-1) {}
    EventShopProduct(int index, const Dict& json);

    DPrice cost() const;
    std::string analyticsItem() const { return "EVENT_" + id; }
    /// The cars and then the pets in it that the player has.
    std::vector<DReward> GetOverlapProductInfo() const;

    /// Asks the server for it; a store or a video has been paid before. A refusal opens the purchase error.
    void Buy(Action onBought) const;

    std::string id;   // the product code
    std::string sid;  // the store's, for what costs real money
    ProductType productType = ProductType::None;
    std::string imgUrl;  // as `EventShopProductImage` takes it
    TYPE_MONEY moneyType = TYPE_MONEY::bube;
    std::vector<DReward> rewardList;
    int price = 0;
    int remainFree = 0, remainAd = 0;  // seconds until the box is free again, and until a video opens it again
    std::string name;
    bool block = false;  // bought already, or out of tickets
};
