// The face of a package's button: free, for a video, or a price.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"
#include "model/enums/Economy.h"

struct EventShopProduct;
class LabelStyleBuyable;

class EventShopPurchaseWay : public Component {
public:
    // Free offers and videos stop after the face is chosen, so the price labels and icons stay as
    // they were.
    void Init(const EventShopProduct& data);
    /// Its place in `purchaseWayList`.
    static int GetPurchaseWayType(TYPE_MONEY moneyType);
    // The store is asked for the price text by sid; the offer's own price plays no part for cash.
    void SetCashPrice(const std::string& sid);
    void SetGoodsPrice(TYPE_MONEY moneyType, int price);
    void SetGoodsType(TYPE_MONEY moneyType);

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("coin", &EventShopPurchaseWay::coin);
        d.Field("gem", &EventShopPurchaseWay::gem);
        d.Field("blackGem", &EventShopPurchaseWay::blackGem);
        d.Field("lbNormalPrice", &EventShopPurchaseWay::lbNormalPrice);
        d.Field("lbCashPrice", &EventShopPurchaseWay::lbCashPrice);
        d.Field("purchaseWayList", &EventShopPurchaseWay::purchaseWayList);
    }

    Ref<Object> coin, gem, blackGem;
    // ShowPriceLabel leaves exactly one of them on: the second for cash, the first for everything
    // else.
    Ref<engine::Label> lbNormalPrice, lbCashPrice;
    std::vector<Ref<Object>> purchaseWayList;  // a price, free, a video

private:
    void ShowPriceLabel(TYPE_MONEY moneyType);

    // Made in OnCreated and bound to lbNormalPrice, so no price may be set before that.
    Ref<LabelStyleBuyable> labelStyleBuyable_;
};
