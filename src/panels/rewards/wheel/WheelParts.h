// A slice of the reward wheel, and the arrow that its pegs strike. Here are ItemSpinWheel and SpinArrowHitSoundPlayer.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tweener.h"
#include "model/records/DReward.h"
#include "panels/rewards/wheel/UIHitSoundPlayer.h"

class ItemSpinWheel : public Component {
public:
    void Init(const DReward& reward);
    /// For a slice without a prize.
    void Init();

    static void Describe(auto& d) {
        d.Field("sprIcon", &ItemSpinWheel::sprIcon);
        d.Field("lblAmount", &ItemSpinWheel::lblAmount);
    }

    Ref<engine::Sprite> sprIcon;
    Ref<engine::Label> lblAmount;
};

class SpinArrowHitSoundPlayer : public UIHitSoundPlayer {
public:
    static void Describe(auto& d) {
        UIHitSoundPlayer::Describe(d);
        d.Field("flick", &SpinArrowHitSoundPlayer::flick);
    }

    Ref<engine::Tweener> flick;  // of the arrow, at every tick

protected:
    void DispatchSoundEvent() override;
};
