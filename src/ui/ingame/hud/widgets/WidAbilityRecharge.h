// The charge of the car's ability on the skill button: a gauge, and perhaps the number of uses. Hidden until `Init`.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

class WidAbilityRecharge : public Component {
public:
    void Init(int count = 0);
    void UpdateCount(int count);
    void UpdateProgress(float progress) { sprGauge->fillAmount = progress; }

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("lblCount", &WidAbilityRecharge::lblCount);
        d.Field("sprGauge", &WidAbilityRecharge::sprGauge);
    }

    Ref<engine::Label> lblCount;  // may be none
    Ref<engine::Sprite> sprGauge;

private:
    int count_ = 0;
};

// The same for one kind of recharge each, with one call for all that it shows.

class WidAbilityRechargeCount : public WidAbilityRecharge {
public:
    void UpdateStatus(int count, float progress) {
        UpdateCount(count);
        UpdateProgress(progress);
    }
};

class WidAbilityRechargeTime : public WidAbilityRecharge {
public:
    void UpdateStatus(float progress) { UpdateProgress(progress); }
};

class WidAbilityRechargeComboMax : public WidAbilityRechargeTime {};
class WidAbilityRechargeComboCount : public WidAbilityRechargeTime {};
