// The gem shop, which takes real money or a watched video, and its goods.
#pragma once

#include "model/records/DProd.h"
#include "panels/shop/shelves/ItemShopMoney.h"
#include "panels/shop/shelves/PanelShopBase.h"

struct EUIEvent;
class ItemShopCube;
class RemainTimer;

// Keeps its rows from one reply to the next, because products are asked for more than once while
// the shop is open.
class PanelShopCube : public PanelShopBase {
public:
    /// Goes straight to the store, which asks by itself.
    void OnClick_Buy(const DProdShown& product);

protected:
    void InitPanel() override;
    void OnLeaving() override;
    void CreateItems(const Dict& reply) override;

private:
    void RequestInfo();
    // Asks for the whole list again, so each row it brings is set up from fresh data.
    void OnCubeShopAdItemEnabled(const EUIEvent&) { RequestInfo(); }

    // Row i takes product i of a reply.
    std::vector<Ref<ItemShopCube>> rows_;
};

// Serves both kinds of goods: the money type in `info` decides whether the row offers btnBuy with
// a price or btnAd.
class ItemShopCube : public ItemShopMoney {
public:
    void Init(Ref<PanelShopCube> owner, const DProdCube& product);
    void OnClick_Buy() override;
    // Bypasses the owner, unlike OnClick_Buy.
    void OnClick_Ad();
    /// The videos have run out.
    bool IsLock() const;

    static void Describe(auto& d) {
        ItemShopMoney::Describe(d);
        d.Field("btnAd", &ItemShopCube::btnAd);
        d.Field("btnAdIcon", &ItemShopCube::btnAdIcon);
        d.Field("block", &ItemShopCube::block);
        d.Field("remainTimer", &ItemShopCube::remainTimer);
        d.Field("lblAdCount", &ItemShopCube::lblAdCount);
        d.Field("adCountRoot", &ItemShopCube::adCountRoot);
        d.Operation("OnClick_Ad", &ItemShopCube::OnClick_Ad);
    }

    Ref<engine::Button> btnAd;
    Ref<Object> btnAdIcon, block;
    Ref<RemainTimer> remainTimer;
    Ref<engine::Label> lblAdCount;
    Ref<Object> adCountRoot;
    DProdShown info;

private:
    bool isAd() const { return info.moneyType == TYPE_MONEY::ad; }
    // Reads `info`, so Init calls it after storing the product. It runs again once a video has
    // been granted, as the tickets may have changed.
    void ShowAvailability();

    Ref<PanelShopCube> owner_;
};
