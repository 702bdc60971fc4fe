// An offer on the package shop's shelves. It opens the free box itself, and hands a package to its confirmation.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "panels/shop/packs/EventShopProduct.h"
#include "ui/widgets/ScrollViewBase.h"

class EventShopProductImage;
class EventShopPurchaseWay;
class RemainTimer;

// A row keeps no offer data of its own; the getters read the current record, so they need a
// SetData first.
class ItemEventShopList : public ScrollViewItemBase {
public:
    using Data = EventShopProduct;
    using ProductType = EventShopProduct::ProductType;

    static constexpr char Template[] = "Scene/PanelItems/ItemEventShopList";

    void SetData(ScrollViewItemBase::Data record) override;
    // Hands out the record itself, not a copy, and productImage may reorder its rewardList.
    Data& realData() const { return dataAs<Data>(); }
    // A random box that is neither free nor for a video does nothing on a tap.
    void OnClick_Buy();

    // Worked out again on every call; SetData uses it for the mark and BuyPackage for the warning.
    std::vector<DReward> GetOverlapProductInfo() const { return realData().GetOverlapProductInfo(); }
    int GetRemainToNextFree() const { return realData().remainFree; }
    int GetRemainToNextAd() const { return realData().remainAd; }
    // Fits only while ads can be shown; otherwise ShowCountdown takes the free box's time alone.
    int GetShortRemainBetweenFreeAndAd() const { return std::min(GetRemainToNextFree(), GetRemainToNextAd()); }

    static void Describe(auto& d) {
        ScrollViewItemBase::Describe(d);
        d.Field("lbName", &ItemEventShopList::lbName);
        d.Field("remainTimeObj", &ItemEventShopList::remainTimeObj);
        d.Field("remainTimer", &ItemEventShopList::remainTimer);
        d.Field("btnBuy", &ItemEventShopList::btnBuy);
        d.Field("block", &ItemEventShopList::block);
        d.Field("blockPrepurchased", &ItemEventShopList::blockPrepurchased);
        d.Field("productImage", &ItemEventShopList::productImage);
        d.Field("purchaseWay", &ItemEventShopList::purchaseWay);
        d.Field("overlapMark", &ItemEventShopList::overlapMark);
        d.Operation("OnClick_Buy", &ItemEventShopList::OnClick_Buy);
    }

    Ref<engine::Label> lbName;
    Ref<Object> remainTimeObj;
    // Stopped on each SetData and started again only for a video offer that is not on sale.
    Ref<RemainTimer> remainTimer;
    Ref<engine::Button> btnBuy;
    Ref<Object> block, blockPrepurchased;  // the second covers what the store sells only once
    Ref<EventShopProductImage> productImage;
    Ref<EventShopPurchaseWay> purchaseWay;
    // Stays off for cash offers, even when the player owns part of the package.
    Ref<Object> overlapMark;

private:
    void ShowCountdown();
    void BuyPackage() const;
};

/// The same rows in a list that recycles them.
class EventShopList : public ScrollViewBase {
public:
    void Init(DataList products) { ScrollViewBase::Init(ItemEventShopList::Template, std::move(products)); }
};
