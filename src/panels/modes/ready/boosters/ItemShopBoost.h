// One booster on a ready panel: its stock or its price, and whether it comes along.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "flow/tutorial/TG.h"
#include "model/records/DPrice.h"
#include "model/records/DProd.h"

#include <optional>

class BoosterBase;
class LabelStyleBuyable;
struct EUIEvent;

class ItemShopBoost : public Component {
public:
    /// Reads the price and the stock.
    void Init(Ref<BoosterBase> owner);

    /// Takes one from the stock on show, or else reserves the price. False when the wallet cannot pay that.
    bool Select();
    void Deselect();

    bool isSelected() const { return isSelected_; }
    bool IsLock() const { return !TG::IsOpen(type); }
    bool IsNoFree() const { return info_->count < 1; }
    DPrice price() const;

    void OnClickSelect();
    void OnClick_Info();

    void OnCreated() override;
    void OnDestroyed() override { GiveBack(); }

    static void Describe(auto& d) {
        using Self = ItemShopBoost;
        d.Field("type", &Self::type);
        d.Field("btnInfo", &Self::btnInfo);
        d.Field("lblFreeCount", &Self::lblFreeCount);
        d.Field("sprCoinIcon", &Self::sprCoinIcon);
        d.Field("lblCoin", &Self::lblCoin);
        d.Field("sprBgSelected", &Self::sprBgSelected);
        d.Field("widPriceCoin", &Self::widPriceCoin);
        d.Field("widPriceFree", &Self::widPriceFree);
        d.Field("widUse", &Self::widUse);
        d.Field("widPriceDone", &Self::widPriceDone);
        d.Field("widBoostLock", &Self::widBoostLock);
        d.Operation("OnClickSelect", &Self::OnClickSelect);
    }

    TYPE_BOOST type = TYPE_BOOST::None;
    Ref<engine::Button> btnInfo;
    Ref<engine::Label> lblFreeCount, lblCoin;
    Ref<engine::Sprite> sprCoinIcon;
    Ref<Object> sprBgSelected;                       // with the check mark
    Ref<Object> widPriceFree;                        // the stock
    Ref<Object> widPriceCoin, widUse, widPriceDone;  // one of them shows
    Ref<Object> widBoostLock;

private:
    TYPE_REWARD kind() const { return static_cast<TYPE_REWARD>(type); }
    int& purse() const;
    void GiveBack();
    void ShowLock();
    void Refresh();
    void OnCoachTap(const EUIEvent&);

    Ref<BoosterBase> owner_;
    Ref<LabelStyleBuyable> labelStyleBuyable_;
    std::optional<DProdItemBoost> info_;
    bool isSelected_ = false;
    std::optional<int> reservedAt_;  // the wallet's count of updates when the price was taken out of it
};
