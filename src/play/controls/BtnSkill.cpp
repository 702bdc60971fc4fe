/*
 * Mirrors an ability's charge on the HUD and passes a press on to the car. Init chooses the widget
 * that suits the way the ability recharges, and UpdateStatus then feeds it the count and progress.
 * Availability drives both the full-charge look and the collider, so the two change together.
 */
#include "play/controls/BtnSkill.h"

#include "engine/object/Object.h"
#include "engine/physics/Collider.h"
#include "play/car/CarActor.h"
#include "track/items/abilities/AbilityBase.h"

void BtnSkill::Init(Ref<GameModeBase> mode, Ref<AbilityBase> ability) {
    Bind(mode);
    this->ability = ability;
    object().SetActive(bool(ability));
    widEffectUseAbs->SetActive(false);
    widArsEffect->Init();
    if (!ability) return;
    // RechargeWidget reads the ability's type, so the ability has to be stored and checked for
    // null first.
    widArsStatus = RechargeWidget();
    widArsStatus->Init(ability->count());
}

void BtnSkill::UpdateStatus() {
    if (!ability) return;
    widArsStatus->UpdateCount(ability->count());
    widArsStatus->UpdateProgress(ability->progress());
    widArsEffect->UpdateEmission(ability->progress());
    ShowAvailable(ability->available());
}

void BtnSkill::FireAction(bool isDown) {
    // Releases are dropped here, as one use belongs to one press.
    if (!isDown || !isCarInHand() || !ability || !ability->available()) return;
    ctlCar->UseAbility();
    widEffectUseAbs->SetActive(false);  // so that it plays at every use
    widEffectUseAbs->SetActive(true);
}

void BtnSkill::OnCreated() {
    PlayButton::OnCreated();
    col = object().Get<engine::BoxCollider>();
    // Stays so until UpdateStatus first finds an ability that is available.
    ShowAvailable(false);
}

Ref<WidAbilityRecharge> BtnSkill::RechargeWidget() const {
    using enum TYPE_ABILITY_RECHARGE;
    switch (ability->rechargeType()) {
        case time: return widArsTime;
        case comboCount: return widArsComboCount;
        case comboMax: return widArsComboMax;
        case count:
        case heartRemain:
        case heartUse:
        case comboFail: return widArsCount;
        default: return widArsStatus;
    }
}

void BtnSkill::ShowAvailable(bool isAvailable) {
    widBtnFullCharge->SetActive(isAvailable);
    col->SetEnabled(isAvailable);
}
