/*
 * Sorts a car's skills by what sets them off and drives each group. Parameter changes wait for
 * `ExecuteChangeParam`, automatic skills fire from `Update` as soon as they are charged, and click
 * skills share the button with the fever skill. Both ways of making a skill set the owner before
 * `Init`.
 */
#include "track/items/abilities/AbilityManager.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "play/Game.h"
#include "play/car/CarControl.h"
#include "track/items/abilities/Abilities.h"
#include "track/items/recharge/AbilityRechargeStrategy.h"

namespace {

// Null when anything is amiss: one bad skill must not keep the car from the road.
std::unique_ptr<AbilityBase> ReadAbility(const Value& json, ParamControl& ctlParam) {
    try {
        const Value tree = json.Is<std::string>() ? engine::ParseJson(engine::Trim(json.AsText())) : json;
        return AbilityBase::Create(tree.AsDict(), ctlParam);
    } catch (const engine::FormatError&) {
    } catch (const std::out_of_range&) {
    }
    return nullptr;
}

}  // namespace

void AbilityManager::Init(int rt, float rp) {
    // Put together by hand, since `AbilityBase::Create` has no action that makes this skill.
    abActive = std::make_unique<ABFever>();
    abActive->useType = TYPE_ABILITY_USE::click;
    abActive->ars = AbilityRechargeStrategy::Create(static_cast<TYPE_ABILITY_RECHARGE>(rt), rp, *ctlCar.ctlParam);
    abActive->owner = this;
    abActive->Init();
}

void AbilityManager::Create(const Value& json) {
    std::unique_ptr<AbilityBase> ability = ReadAbility(json, *ctlCar.ctlParam);
    if (!ability) return Log::Warn("AbilityManager:: {}", json.AsText());
    ability->owner = this;
    ability->Init();

    // The action is asked before the use, so a parameter change never enters the list that
    // `Update` fires, even with use `auto_`.
    if (ability->actionType == TYPE_ABILITY_ACTION::changeParam) {
        abChangeParamList.push_back(std::move(ability));
    } else if (ability->useType == TYPE_ABILITY_USE::click) {
        abClickList.push_back(std::move(ability));
    } else if (ability->useType == TYPE_ABILITY_USE::auto_) {
        abAutoList.push_back(std::move(ability));
    }
}

void AbilityManager::SetFullCharge() {
    ForEachOnButton(&AbilityBase::SetFullCharge);
}

void AbilityManager::ExecuteChangeParam() {
    for (const auto& ability : abChangeParamList) ability->Execute();
}

void AbilityManager::Update() {
    // When the fever skill charges by time, a paused car holds back the automatic and click skills
    // too; with another kind they all go on.
    if (Game.carPaused && abActive && abActive->rechargeType() == TYPE_ABILITY_RECHARGE::time) return;
    for (const auto& ability : abAutoList) {
        if (ability->Update()) ability->Execute();
    }
    ForEachOnButton(&AbilityBase::Update);
}

void AbilityManager::ExecuteActive() {
    ForEachOnButton(&AbilityBase::Execute);
}

void AbilityManager::CancelActive() {
    ForEachOnButton(&AbilityBase::Cancel);
}

void AbilityManager::ForEachOnButton(auto operation) {
    // `std::invoke` takes the owning pointer as it is and calls the method on what it points to,
    // so overrides still run.
    if (abActive) std::invoke(operation, abActive);
    for (const auto& ability : abClickList) std::invoke(operation, ability);
}
