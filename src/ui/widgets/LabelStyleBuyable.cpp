/*
 * Keeps the label's own look aside and swaps it for a red outlined one while the balance is below
 * the price. The comparison runs again on each frame, so the mark follows the balance without any
 * event.
 */
#include "ui/widgets/LabelStyleBuyable.h"

#include "model/G.h"
#include "model/records/DMoney.h"

void LabelStyleBuyable::Init(Ref<engine::Label> label) {
    lblPrice = label;
    InitOriginMarkInfo();
}

void LabelStyleBuyable::InitOriginMarkInfo() {
    // To be read while the mark is off, or red would become the look to go back to.
    originMarkInfo_ = {lblPrice->color, lblPrice->effectColor, lblPrice->effectDistance, lblPrice->effect};
}

void LabelStyleBuyable::SetData(TYPE_MONEY moneyType, int price) {
    RestoreMoneyMark();
    moneyType_ = moneyType;
    if (moneyType == TYPE_MONEY::cash) return;
    price_ = price;
    lblPrice->SetText(std::to_string(price));
}

bool LabelStyleBuyable::IsMoneyLack() const {
    switch (moneyType_) {
        case TYPE_MONEY::coin: return G.MONEY->coin < price_;
        case TYPE_MONEY::cube: return G.MONEY->cube < price_;
        case TYPE_MONEY::bube: return G.MONEY->bube < price_;
        default: return false;
    }
}

void LabelStyleBuyable::SetMoneyLackMark() {
    // The flag lets the look be written only when it changes, though this is called on each frame
    // of a lack.
    if (!std::exchange(setLackMark_, true)) Apply({{1, 0, 0}, {0, 0, 0}, {4, 4}, engine::Label::Effect::outline});
}

void LabelStyleBuyable::RestoreMoneyMark() {
    if (std::exchange(setLackMark_, false)) Apply(originMarkInfo_);
}

void LabelStyleBuyable::Apply(const Look& look) {
    lblPrice->color = look.color;
    lblPrice->effectColor = look.effectColor;
    lblPrice->effectDistance = look.effectDistance;
    lblPrice->effect = look.effect;
}
