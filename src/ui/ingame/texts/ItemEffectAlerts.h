// The badge that names an item while it works. `GameFX` keeps up to three, and older ones make way upwards.
#pragma once

#include "model/enums/Play.h"
#include "scenes/effects/AutoRecycleAfterSecond.h"

/// The badge of one item.
class AlertInGame : public Component {
public:
    /// In the middle of the screen, at its full size.
    void Init();
    /// Slot 1, the newest's, is taken at once; it slides up and shrinks into 2 and 3.
    void SetPos(int slot);

    void OnFrame() override;

private:
    float timeDestroy_ = 0;  // seconds shown
    float timeTween_ = 0;
    Vec2 from_, way_;  // of the slide, as height and scale
};

class ItemEffectAlerts : public Component {
public:
    /// An item without a badge shows nothing.
    void Init(TYPE_ITEM itemType);
    void RecycleAfter(float seconds) { recycleAfter->RecycleAfter(seconds); }
    void SetPos(int slot);

    static void Describe(auto& d) {
        d.Field("widFever", &ItemEffectAlerts::widFever);
        d.Field("widShield", &ItemEffectAlerts::widShield);
        d.Field("widScore2X", &ItemEffectAlerts::widScore2X);
        d.Field("widMagnet", &ItemEffectAlerts::widMagnet);
        d.Field("widGiant", &ItemEffectAlerts::widGiant);
        d.Field("widBoost", &ItemEffectAlerts::widBoost);
        d.Field("recycleAfter", &ItemEffectAlerts::recycleAfter);
    }

    Ref<AlertInGame> widFever, widShield, widScore2X, widMagnet, widGiant, widBoost;
    Ref<AutoRecycleAfterSecond> recycleAfter;
    Ref<AlertInGame> currentAlert;
};
