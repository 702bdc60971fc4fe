/*
 * Builds the strategy for a recharge kind and runs the states that the kinds share. A cool-down
 * counts down in `Update`, and its end goes through `OnEnd` to the callback given to `Init`; a
 * wait lasts until `SetWait(false)`. The base counts a charge as available just in the normal
 * state.
 */
#include "track/items/recharge/AbilityRechargeStrategy.h"

#include "core/text/Format.h"
#include "engine/base/Text.h"
#include "play/Game.h"
#include "track/items/recharge/Strategies.h"

#include <cmath>

std::unique_ptr<AbilityRechargeStrategy> AbilityRechargeStrategy::Create(TYPE_ABILITY_RECHARGE rt, float rp,
                                                                         ParamControl& ctlParam) {
    using Kind = TYPE_ABILITY_RECHARGE;
    // Uses, combos and energy drop the fraction, so 2.9 becomes 2; seconds keep it.
    const int whole = engine::FloorToInt(rp);
    switch (rt) {
        case Kind::count: return std::make_unique<ArsCount>(whole);
        case Kind::time: return std::make_unique<ArsTime>(rp);
        case Kind::comboCount: return std::make_unique<ArsComboCount>(whole);
        case Kind::comboMax: return std::make_unique<ArsComboMax>(whole);
        case Kind::heartRemain: return std::make_unique<ArsHeartRemain>(whole);
        case Kind::heartUse: return std::make_unique<ArsHeartUse>(whole, ctlParam);
        case Kind::comboFail: return std::make_unique<ArsComboFail>(whole);
        default: return std::make_unique<AbilityRechargeStrategy>(rt);
    }
}

float AbilityRechargeStrategy::progress() const {
    if (updateState == STATE_UPDATE::wait) return 1;
    // With 3 of 10 seconds left this gives 0.3, so the value falls during a cool-down.
    return engine::Clamp01(isNormal() ? charge() : cooltime / cooltimeDuration);
}

void AbilityRechargeStrategy::SetCooltime(float duration) {
    cooltimeDuration = cooltime = duration;
    updateState = STATE_UPDATE::cooltime;
}

void AbilityRechargeStrategy::SetWait(bool wait) {
    updateState = wait ? STATE_UPDATE::wait : STATE_UPDATE::normal;
    // The state is normal by now, so the base `OnEnd` does not run the callback; the override in
    // `ArsHeartUse` still looks at the energy again.
    if (!wait) OnEnd();
}

void AbilityRechargeStrategy::Cancel() {
    if (updateState == STATE_UPDATE::cooltime) cooltime = 0;
}

void AbilityRechargeStrategy::Update() {
    if (updateState != STATE_UPDATE::cooltime) return;
    cooltime -= Game.deltaTime();
    if (cooltime > 0) return;
    // The times here, and the state in `OnEnd`, are reset before the callback runs, so a cool-down
    // begun there stands.
    cooltimeDuration = cooltime = 0;
    OnEnd();
}

void AbilityRechargeStrategy::OnEnd() {
    if (updateState != STATE_UPDATE::cooltime) return;
    updateState = STATE_UPDATE::normal;
    onEndCooltime();
}

std::string AbilityRechargeStrategy::ToString() const {
    return Format("[{0}] T: {1}, S: {2}", engine::ClassName(typeid(*this)), type, updateState);
}
