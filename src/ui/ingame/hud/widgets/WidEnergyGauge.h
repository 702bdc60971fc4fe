// The hearts. A loss leaves a trail that shrinks, a gain shows its goal while the hearts grow towards it; both move one
// step at each `SetEnergy`. Values are shares of a full gauge.
#pragma once

#include "Common.h"
#include "engine/ui/ProgressBar.h"

class WidEnergyGauge : public Component {
public:
    static constexpr float FullEnergy = 18;  // points, two to a heart
    static constexpr float Heart = 2 / FullEnergy;

    NESTED_NAMED_ENUM(STATE, norm, decr, incr);

    /// It is hidden until then.
    void Init(float curr, float limit);
    // These announce a change, with the energy after it.
    void SetDamage(float energy);
    void SetCharge(float energy);
    void SetEnergy(float energy);
    /// Only the trail's step.
    void UpdateDecr();
    void ToggleEnergyEmptyAlert(bool on) { widEnergyEmptyAlert->SetActive(on); }

    STATE state() const { return state_; }

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("barCurr", &WidEnergyGauge::barCurr);
        d.Field("barDecr", &WidEnergyGauge::barDecr);
        d.Field("barIncr", &WidEnergyGauge::barIncr);
        d.Field("barBase", &WidEnergyGauge::barBase);
        d.Field("widEnergyEmptyAlert", &WidEnergyGauge::widEnergyEmptyAlert);
        d.Field("duration", &WidEnergyGauge::duration);
    }

    Ref<engine::ProgressBar> barCurr, barDecr, barIncr;
    Ref<engine::ProgressBar> barBase;  // the capacity
    Ref<Object> widEnergyEmptyAlert;
    float duration = 0.9f;  // seconds of a move, were there a step in every frame

private:
    /// The edge of the trail, or of the growing hearts.
    struct Move {
        float curr = 0, from = 0, to = 0, step = 0;
    };

    void Aim(Move& move, float from, float to) const;
    void StepCharge();
    void Show(float curr, float decr, float incr);

    STATE state_ = STATE::norm;
    float energy_ = 0;
    Move damage_, charge_;
};
