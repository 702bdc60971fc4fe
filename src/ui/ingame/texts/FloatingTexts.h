// The numbers that pop up over the HUD for a moment: points, the combo, a change of energy. `GameFX` spawns them.
// Here are SparklingText, ItemComboScore, ItemComboMessage and ItemBatteryLoss.
#pragma once

#include "engine/ui/Label.h"
#include "scenes/effects/AutoRecycleAfterSecond.h"
#include "ui/widgets/small/UIFollowPos.h"

struct EUIEvent;

/// A text whose particles show only at the highest quality.
class SparklingText : public AutoRecycleAfterSecond {
public:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnChangeGameQuality(const EUIEvent& event);
};

class ItemComboScore : public SparklingText {
public:
    /// Hangs over that point of the world.
    void Init(int score, Vec3 pos);

    static void Describe(auto& d) {
        d.Field("follow", &ItemComboScore::follow);
        d.Field("lblScore", &ItemComboScore::lblScore);
    }

    Ref<UIFollowPos> follow;
    Ref<engine::Label> lblScore;
};

class ItemComboMessage : public SparklingText {
public:
    void Init(int combo);

    static void Describe(auto& d) { d.Field("lblCombo", &ItemComboMessage::lblCombo); }

    Ref<engine::Label> lblCombo;
};

class ItemBatteryLoss : public AutoRecycleAfterSecond {
public:
    /// Shows nothing unless one or two points were gained or lost.
    void Init(int amount);

    static void Describe(auto& d) {
        d.Field("lblScoreAdd1", &ItemBatteryLoss::lblScoreAdd1);
        d.Field("lblScoreAdd2", &ItemBatteryLoss::lblScoreAdd2);
        d.Field("lblScoreSub1", &ItemBatteryLoss::lblScoreSub1);
        d.Field("lblScoreSub2", &ItemBatteryLoss::lblScoreSub2);
    }

    Ref<engine::Label> lblScoreAdd1, lblScoreAdd2, lblScoreSub1, lblScoreSub2;
};
