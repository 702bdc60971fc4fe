// The counters of a page's purse ("Scene/Widgets/Purse"): each shows what the player has of one kind of money.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "model/enums/Economy.h"

class MoneyState : public Component {
public:
    virtual void Init() { SetCurMoney(0); }
    void SetCurMoney(int money);
    /// Of the wallet; 0 for a kind that it does not hold.
    int GetMoney() const;

    void OnCreated() override { Init(); }
    void OnEnabled() override;

    static void Describe(auto& d) {
        d.Field("lbMoney", &MoneyState::lbMoney);
        d.Field("moneyType", &MoneyState::moneyType);
    }

    Ref<engine::Label> lbMoney;
    TYPE_MONEY moneyType = TYPE_MONEY::coin;

private:
    Routine FollowWallet();

    engine::RoutineHandle moneyUpdater_;
};

/// Its button leads to the shop for that money, where there is one.
class BuyableMoneyState : public MoneyState {
public:
    void Init() override;
    void OnClick_Buy();

    static void Describe(auto& d) {
        MoneyState::Describe(d);
        d.Field("btnBuy", &BuyableMoneyState::btnBuy);
    }

    Ref<engine::Button> btnBuy;  // may be none
};
