// Writes a price into a label, and turns it red for as long as the player cannot pay it.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"
#include "model/enums/Economy.h"

class LabelStyleBuyable : public Component {
public:
    void Init(Ref<engine::Label> label);
    /// Takes the label's present look as the one to go back to.
    void InitOriginMarkInfo();
    void SetData(TYPE_MONEY moneyType, int price);
    /// The caller writes a store's price itself; it is never marked.
    void SetCashData() { SetData(TYPE_MONEY::cash, 0); }

    /// Only coins, gems and black gems can be short.
    bool IsMoneyLack() const;
    void CheckMoneyLack() { IsMoneyLack() ? SetMoneyLackMark() : RestoreMoneyMark(); }
    void SetMoneyLackMark();
    void RestoreMoneyMark();

    void OnFrame() override { CheckMoneyLack(); }

    Ref<engine::Label> lblPrice;

private:
    struct Look {
        Color color, effectColor;
        Vec2 effectDistance;
        engine::Label::Effect effect{};
    };

    void Apply(const Look& look);

    TYPE_MONEY moneyType_ = TYPE_MONEY::free;
    int price_ = 0;
    Look originMarkInfo_;
    bool setLackMark_ = false;
};
