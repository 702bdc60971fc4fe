/*
 * Gains charges from moving time, combos or energy and keeps them in `count`. The kinds that live
 * on events store the callback in the base and then start to listen, so they learn nothing before
 * `Init`. `ArsComboMax` and `ArsHeartUse` follow events in any state; the other kinds here gain
 * nothing during a cool-down or with a charge in hand.
 */
#include "track/items/recharge/Strategies.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "play/Game.h"
#include "play/car/params/ParamControl.h"

namespace {

int ScaledCombos(int combos, float scale) {
    // 10 combos at 0.75 make 7, and 3 at 0.2 make 1 instead of 0, by which `charge` would divide.
    return std::max(1, engine::TruncateToInt(static_cast<float>(combos) * scale));
}

template <class Strategy>
void ListenToEnergy(Strategy* strategy, void (Strategy::*method)(const EBatteryEvent&)) {
    G.ED->AddEventListener(PlimboEventType::BATTERY_CHARGE, strategy, method);
    G.ED->AddEventListener(PlimboEventType::BATTERY_DAMAGE, strategy, method);
}

}  // namespace

void ArsTime::Use() {
    elapsed = 0;
    count = 0;
}

void ArsTime::Update() {
    constexpr float Standstill = 0.0001f;  // units in a frame
    AbilityRechargeStrategy::Update();
    // The base runs first, so a frame that ends the cool-down can already count. After
    // `SetFullCharge` the charge still waits for a frame in which the car moves.
    if (!isCharging() || Game.carMovedDistance <= Standstill) return;
    elapsed += Game.deltaTime();
    if (elapsed >= duration) count = 1;
}

void ArsComboCount::Init(Action callback) {
    AbilityRechargeStrategy::Init(std::move(callback));
    G.ED->AddEventListener(PlimboEventType::COMBO, this, &ArsComboCount::OnCombo);
}

void ArsComboCount::SetScale(float scale) {
    comboTotal = ScaledCombos(comboTotal, scale);
}

float ArsComboCount::charge() const {
    return count > 0 ? 1 : static_cast<float>(comboCount) / static_cast<float>(comboTotal);
}

void ArsComboCount::OnCombo(const EActionEvent&) {
    // The `&&` leaves the counter as it is during a cool-down or while a charge is ready.
    if (isCharging() && ++comboCount >= comboTotal) count = 1;
}

void ArsComboMax::Init(Action callback) {
    AbilityRechargeStrategy::Init(std::move(callback));
    G.ED->AddEventListener(PlimboEventType::COMBO, this, &ArsComboMax::OnCombo);
}

void ArsComboMax::SetScale(float scale) {
    comboMax = ScaledCombos(comboMax, scale);
}

float ArsComboMax::charge() const {
    // With a `comboMax` of 10, a combo of 23 shows 3 of 10, or 0.3.
    return count > 0 ? 1 : static_cast<float>(comboCount % comboMax) / static_cast<float>(comboMax);
}

void ArsComboMax::OnCombo(const EActionEvent& event) {
    comboCount = event.combo;
    // Until the charge is used, a multiple counts once: after 10, a second 10 is passed over.
    // `Use` puts `comboLast` back to 0, so 10 counts again but a combo of 0 does not.
    if (comboCount <= comboLast || comboCount % comboMax != 0) return;
    comboLast = comboCount;
    count = 1;
}

void ArsHeartRemain::Init(Action callback) {
    AbilityRechargeStrategy::Init(std::move(callback));
    ListenToEnergy(this, &ArsHeartRemain::OnEnergyChange);
}

void ArsHeartRemain::OnEnergyChange(const EBatteryEvent&) {
    if (!isCharging()) return;
    heartRemain = Game.carEnergy;
    // Energy that jumps past the mark, as from 4 to 2 with a mark of 3, gives no charge.
    if (heartRemain == heartCond) count = 1;
}

void ArsHeartUse::Init(Action callback) {
    AbilityRechargeStrategy::Init(std::move(callback));
    ListenToEnergy(this, &ArsHeartUse::OnEnergyChange);
}

void ArsHeartUse::Use() {
    heartRemain = count = 0;
    // A free use goes first; it takes no energy and sends no event.
    if (freeCount > 0) return void(--freeCount);
    ctlParam.energy->Incr(-heartCond);
    G.DispatchEvent(EventCreator::BatteryDamageEvent(heartCond, true));
}

void ArsHeartUse::OnEnd() {
    AbilityRechargeStrategy::OnEnd();
    CheckEnergy();
}

void ArsHeartUse::CheckEnergy() {
    heartRemain = Game.carEnergy;
    // Something must be left over: at a price of 2, energy 3 gives a charge and energy 2 none.
    count = heartCond < heartRemain ? 1 : 0;
}

void ArsComboFail::Init(Action callback) {
    AbilityRechargeStrategy::Init(std::move(callback));
    G.ED->AddEventListener(PlimboEventType::COMBO, this, &ArsComboFail::OnCombo);
    G.ED->AddEventListener(PlimboEventType::COMBO_FAIL, this, &ArsComboFail::OnComboFail);
}

void ArsComboFail::Use() {
    comboLast = NoCombo;
    count = 0;
}

void ArsComboFail::OnCombo(const EActionEvent& event) {
    comboLast = event.combo;
}

void ArsComboFail::OnComboFail(const EActionEvent& event) {
    if (!isCharging()) return;
    Log::Info("OnEvent_ActionCombo: {} / las={} / cond={}", event.combo, comboLast, comboCond);
    // The length comes from the last combo event, not from this one. With a `comboCond` of 10, a
    // combo that reached 12 charges; going back to `NoCombo` keeps a second break in a row from
    // charging again.
    if (comboLast < comboCond) return;
    comboLast = NoCombo;
    count = 1;
}
