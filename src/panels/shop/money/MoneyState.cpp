#include "panels/shop/money/MoneyState.h"

#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DMoney.h"
#include "ui/PopupControl.h"

void MoneyState::SetCurMoney(int money) {
    lbMoney->SetText(ToText(money, "N0"));
}

int MoneyState::GetMoney() const {
    switch (moneyType) {
        case TYPE_MONEY::coin: return G.MONEY->coin;
        case TYPE_MONEY::cube: return G.MONEY->cube;
        case TYPE_MONEY::bube: return G.MONEY->bube;
        default: return 0;
    }
}

void MoneyState::OnEnabled() {
    moneyUpdater_.Stop();
    moneyUpdater_ = StartRoutine(FollowWallet());
}

Routine MoneyState::FollowWallet() {
    for (;;) {
        if (G.MONEY) SetCurMoney(GetMoney());
        co_await engine::Seconds(0.5);
    }
}

void BuyableMoneyState::Init() {
    MoneyState::Init();
    if (btnBuy) btnBuy->onClick.Set({this, &BuyableMoneyState::OnClick_Buy});
}

// Not under this object: a shop hides the page that the counter is on, and would be hidden with it.
void BuyableMoneyState::OnClick_Buy() {
    if (moneyType == TYPE_MONEY::coin) PopupControl::OpenPopup(TYPE_POPUP::coinShop);
    if (moneyType == TYPE_MONEY::cube) PopupControl::OpenPopup(TYPE_POPUP::cubeShop);
}
