/*
 * Turns a JSON description into a skill and passes questions about its charge on to its recharge
 * strategy. `Create` picks the derived class by the action, then adds a strategy unless the skill
 * acts at the start. Without a strategy, the calls that concern the charge do nothing or give an
 * empty answer. The owner must be set before `Execute`, since `car` goes through it.
 */
#include "track/items/abilities/AbilityBase.h"

#include "core/text/Format.h"
#include "engine/base/Describe.h"
#include "engine/base/Text.h"
#include "track/items/abilities/ABChangeParam.h"
#include "track/items/abilities/ABInstantItem.h"
#include "track/items/abilities/Abilities.h"
#include "track/items/abilities/AbilityManager.h"
#include "track/items/recharge/AbilityRechargeStrategy.h"

namespace {

using engine::FromValue;

float FloatOrZero(const Dict& json, std::string_view key) {
    return json.Has(key) ? json[key].AsFloat() : 0;
}

std::unique_ptr<AbilityBase> MakeAbility(TYPE_ABILITY_ACTION action, const Dict& json) {
    using enum TYPE_ABILITY_ACTION;
    // `p1` is read whatever the action, while a missing `p2` counts as 0; `t2` is read just for
    // the three actions that have a target.
    const float p1 = json["p1"].AsFloat(), p2 = FloatOrZero(json, "p2");
    switch (action) {
        case changeParam: return std::make_unique<ABChangeParam>(FromValue<TYPE_ABILITY_PARAM>(json["t2"]), p1, p2);
        case instantItem: return std::make_unique<ABInstantItem>(FromValue<TYPE_ITEM>(json["t2"]), p1, p2);
        case convertObsToItem: return std::make_unique<ABConvertObsToItem>(FromValue<TYPE_ITEM>(json["t2"]), p1);
        case obsIgnore: return std::make_unique<ABObstacleIgnore>(p1, p2);
        case actionPerfect: return std::make_unique<ABPerfectAction>(p1, p2);
        default: return nullptr;
    }
}

}  // namespace

std::unique_ptr<AbilityBase> AbilityBase::Create(const Dict& json, ParamControl& ctlParam) {
    const auto action = FromValue<TYPE_ABILITY_ACTION>(json["t1"]);
    std::unique_ptr<AbilityBase> ability = MakeAbility(action, json);
    if (!ability) return nullptr;
    ability->actionType = action;
    ability->useType = FromValue<TYPE_ABILITY_USE>(json["ut"]);
    // A skill of use `start` keeps a null `ars`, so its `Update` never reports it ready. For the
    // others a missing `rp` is handed on as 0.
    if (ability->useType != TYPE_ABILITY_USE::start) {
        const auto recharge = FromValue<TYPE_ABILITY_RECHARGE>(json["rt"]);
        ability->ars = AbilityRechargeStrategy::Create(recharge, FloatOrZero(json, "rp"), ctlParam);
    }
    return ability;
}

AbilityBase::AbilityBase() = default;
AbilityBase::~AbilityBase() = default;

bool AbilityBase::available() const {
    return ars && ars->available();
}

int AbilityBase::count() const {
    return ars ? ars->total() : 0;
}

float AbilityBase::progress() const {
    return ars ? ars->progress() : 0;
}

TYPE_ABILITY_RECHARGE AbilityBase::rechargeType() const {
    return ars ? ars->type : TYPE_ABILITY_RECHARGE::none;
}

void AbilityBase::Init() {
    // Ties the end of a cool-down to `OnEndCooltime`, by which a lasting effect can be undone.
    if (ars) ars->Init({this, &AbilityBase::OnEndCooltime});
}

bool AbilityBase::Update() {
    if (ars) ars->Update();
    return available();
}

void AbilityBase::SetFullCharge() {
    if (ars) ars->SetFullCharge();
}

void AbilityBase::SetRechargeScale(float scale) {
    if (ars) ars->SetScale(scale);
}

void AbilityBase::Cancel() {
    // A ready skill has no cool-down to cut short.
    if (ars && !available()) ars->Cancel();
}

std::string AbilityBase::ToString() const {
    return Format("[{0}] UT: {1}, RT: {2}, COUNT: {3}, ARS: {4}", engine::ClassName(typeid(*this)), useType,
                  rechargeType(), count(), ars ? ars->ToString() : "");
}

CarControl& AbilityBase::car() const {
    return owner->ctlCar;
}
