// The product that ends the ads between runs, as the ready panels offer it. Here is ButtonNoAds.
#pragma once

#include "engine/ui/Tweeners.h"
#include "ui/kit/binding/FlagBindings.h"

/// From the store's card to the panel that says how it went. It goes on when the caller has gone.
void BuyNoAds();

/// Slides in while its flag is on and the store is open; otherwise it waits at the start of its tween.
class ButtonNoAds : public Zelkin::BindObjectToggle {
public:
    void OnCreated() override;

    static void Describe(auto& d) {
        FlagBinding::Describe(d);
        d.Field("tweener", &ButtonNoAds::tweener);
    }

    Ref<engine::TweenPosition> tweener;  // its own object's unless given

protected:
    void Switch(bool on) override;
};
