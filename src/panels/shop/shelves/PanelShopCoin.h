// The coin shop, which takes gems, and its goods.
#pragma once

#include "model/records/DProd.h"
#include "panels/shop/shelves/ItemShopMoney.h"
#include "panels/shop/shelves/PanelShopBase.h"

class PanelShopCoin : public PanelShopBase {
public:
    /// Asks first, or says what is missing.
    void OnClick_Buy(const DProdCoin& product);

protected:
    void InitPanel() override;
    void OnLeaving() override;
    void CreateItems(const Dict& reply) override;

private:
    void ProcBuy(const DProdCoin& product);
};

class ItemShopCoin : public ItemShopMoney {
public:
    void Init(Ref<PanelShopCoin> owner, const DProdCoin& product);
    void OnClick_Buy() override;

    DProdCoin info;

private:
    Ref<PanelShopCoin> owner_;
};
