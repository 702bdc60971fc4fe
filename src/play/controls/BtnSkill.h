// The button that shows the charge of the car's active ability, and fires it once it is available.
#pragma once

#include "play/controls/PlayButton.h"
#include "ui/ingame/hud/widgets/WidAbilityFeverParticle.h"
#include "ui/ingame/hud/widgets/WidAbilityRecharge.h"

class AbilityBase;
namespace engine {
class BoxCollider;
}

class BtnSkill : public PlayButton {
public:
    /// Without an ability the button is hidden.
    void Init(Ref<GameModeBase> mode, Ref<AbilityBase> ability);
    void UpdateStatus();
    void FireAction(bool isDown) override;

    void OnCreated() override;

    static void Describe(auto& d) {
        PlayButton::Describe(d);
        d.Field("widArsCount", &BtnSkill::widArsCount);
        d.Field("widArsTime", &BtnSkill::widArsTime);
        d.Field("widArsComboMax", &BtnSkill::widArsComboMax);
        d.Field("widArsComboCount", &BtnSkill::widArsComboCount);
        d.Field("widArsStatus", &BtnSkill::widArsStatus);
        d.Field("widArsEffect", &BtnSkill::widArsEffect);
        d.Field("widBtnFullCharge", &BtnSkill::widBtnFullCharge);
        d.Field("widEffectUseAbs", &BtnSkill::widEffectUseAbs);
    }

    Ref<WidAbilityRecharge> widArsCount, widArsTime, widArsComboMax, widArsComboCount;
    Ref<WidAbilityRecharge> widArsStatus;  // the one in use; the template's serves an ability that never recharges
    Ref<WidAbilityFeverParticle> widArsEffect;
    Ref<Object> widBtnFullCharge, widEffectUseAbs;
    Ref<AbilityBase> ability;
    Ref<engine::BoxCollider> col;  // while it is off, a tap here goes on to the jump button

private:
    Ref<WidAbilityRecharge> RechargeWidget() const;
    void ShowAvailable(bool isAvailable);
};
