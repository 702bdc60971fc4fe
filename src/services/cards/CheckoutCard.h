// The pretend shop asks whether to buy. It gives up by itself before the game, which waits 26 s, would.
#pragma once

#include "engine/platform/services/Store.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "services/cards/ServiceCard.h"

class CheckoutCard : public ServiceCard {
public:
    static void Show(const engine::Product& product, engine::OnOutcome onOutcome);

    void OnClick_Buy() { Leave(engine::Outcome::done); }
    void OnFrame() override;

    static void Describe(auto& d) {
        ServiceCard::Describe(d);
        d.Field("patience", &CheckoutCard::patience);
        d.Field("icon", &CheckoutCard::icon);
        d.Field("lblName", &CheckoutCard::lblName);
        d.Field("lblPrice", &CheckoutCard::lblPrice);
        d.Field("lblCountdown", &CheckoutCard::lblCountdown);
        d.Operation("OnClick_Buy", &CheckoutCard::OnClick_Buy);
    }

    float patience = 20;  // real seconds
    Ref<engine::Sprite> icon;
    Ref<engine::Label> lblName, lblPrice, lblCountdown;
};
