#include "ui/ingame/hud/widgets/WidEnergyGauge.h"

#include "engine/object/Object.h"
#include "engine/time/Time.h"

void WidEnergyGauge::Init(float curr, float limit) {
    object().SetActive(true);
    energy_ = curr;
    barCurr->SetValue(curr);
    barBase->SetValue(limit);
}

void WidEnergyGauge::SetDamage(float energy) {
    energy_ = energy;  // a pause may come before the next refresh
    if (state_ == STATE::decr) return Aim(damage_, damage_.from, damage_.to - Heart);
    if (state_ == STATE::incr && (charge_.to -= Heart) >= charge_.curr) return;
    damage_.curr = energy + (state_ == STATE::incr ? charge_.curr - charge_.to : Heart);
    Aim(damage_, damage_.curr, energy);
    state_ = STATE::decr;
}

void WidEnergyGauge::SetCharge(float energy) {
    energy_ = energy;
    if (state_ == STATE::decr && (damage_.to += Heart) <= damage_.curr) return;
    if (state_ != STATE::incr) charge_.curr = state_ == STATE::decr ? damage_.curr : energy - Heart;
    Aim(charge_, state_ == STATE::decr ? energy - damage_.curr : charge_.curr, energy);
    state_ = STATE::incr;
}

void WidEnergyGauge::SetEnergy(float energy) {
    energy_ = energy;
    switch (state_) {
        case STATE::decr: return UpdateDecr();
        case STATE::incr: return StepCharge();
        case STATE::norm: return Show(energy, 0, 0);
    }
}

void WidEnergyGauge::UpdateDecr() {
    if (state_ != STATE::decr) return;
    damage_.curr -= damage_.step;
    damage_.to = energy_;
    if (damage_.curr <= energy_) state_ = STATE::norm;
    // The trail begins a whole heart up, which after half a one may be beyond the last.
    Show(energy_, state_ == STATE::decr ? std::min(damage_.curr, barBase->value()) : 0, 0);
}

void WidEnergyGauge::OnCreated() {
    ToggleEnergyEmptyAlert(false);
    object().SetActive(false);
}

void WidEnergyGauge::Aim(Move& move, float from, float to) const {
    move.from = from;
    move.to = to;
    move.step = std::abs(to - from) * engine::Time::Delta(engine::Clock::engine) / duration;
}

void WidEnergyGauge::StepCharge() {
    charge_.curr += charge_.step;
    charge_.to = energy_;
    if (charge_.curr < energy_) return Show(charge_.curr, 0, energy_);
    state_ = STATE::norm;
    Show(energy_, 0, 0);
}

void WidEnergyGauge::Show(float curr, float decr, float incr) {
    barCurr->SetValue(curr);
    barDecr->SetValue(decr);
    barIncr->SetValue(incr);
}
