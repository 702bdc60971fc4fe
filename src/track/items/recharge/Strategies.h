// The ways in which an ability gains its charge. "Hearts" are points of energy here, of which two make a heart.
// Here are ArsCount, ArsTime, ArsComboCount, ArsComboMax, ArsHeartRemain, ArsHeartUse and ArsComboFail.
#pragma once

#include "track/items/recharge/AbilityRechargeStrategy.h"

#include <algorithm>

struct EActionEvent;
struct EBatteryEvent;

/// So many uses, and no more.
class ArsCount : public AbilityRechargeStrategy {
public:
    explicit ArsCount(int uses) : AbilityRechargeStrategy(TYPE_ABILITY_RECHARGE::count, uses) {}

    void SetFullCharge() override { Incr(1); }
};

/// After so many seconds in which the car has moved.
class ArsTime : public AbilityRechargeStrategy {
public:
    explicit ArsTime(float duration) : AbilityRechargeStrategy(TYPE_ABILITY_RECHARGE::time), duration(duration) {}

    void SetFullCharge() override { elapsed = duration; }
    void SetScale(float scale) override { duration *= scale; }
    void Use() override;
    void Update() override;

private:
    float charge() const override { return elapsed / duration; }

    float duration, elapsed = 0;
};

/// After so many combos, in a row or not.
class ArsComboCount : public AbilityRechargeStrategy {
public:
    explicit ArsComboCount(int combos)
        : AbilityRechargeStrategy(TYPE_ABILITY_RECHARGE::comboCount), comboTotal(std::max(combos, 1)) {}

    void Init(Action callback) override;
    void SetFullCharge() override { count = comboTotal; }
    void SetScale(float scale) override;
    void Use() override { comboCount = count = 0; }

private:
    float charge() const override;
    void OnCombo(const EActionEvent&);

    int comboTotal, comboCount = 0;
};

/// Whenever the combo reaches a multiple of so many.
class ArsComboMax : public AbilityRechargeStrategy {
public:
    explicit ArsComboMax(int combos)
        : AbilityRechargeStrategy(TYPE_ABILITY_RECHARGE::comboMax), comboMax(std::max(combos, 1)) {}

    void Init(Action callback) override;
    void SetFullCharge() override { count = comboMax; }
    void SetScale(float scale) override;
    void Use() override { comboLast = count = 0; }

private:
    float charge() const override;
    void OnCombo(const EActionEvent& event);

    int comboMax, comboCount = 0;
    int comboLast = 0;  // that gave the charge which is still unused
};

/// When a change of energy leaves exactly so much.
class ArsHeartRemain : public AbilityRechargeStrategy {
public:
    explicit ArsHeartRemain(int energy)
        : AbilityRechargeStrategy(TYPE_ABILITY_RECHARGE::heartRemain), heartCond(energy) {}

    void Init(Action callback) override;
    void SetFullCharge() override { count = 1; }
    void Use() override { heartRemain = count = 0; }

private:
    float charge() const override { return count > 0 || heartRemain == heartCond ? 1 : 0; }
    void OnEnergyChange(const EBatteryEvent&);

    int heartCond, heartRemain = 0;
};

/// For a price in energy, as long as some would be left.
class ArsHeartUse : public AbilityRechargeStrategy {
public:
    ArsHeartUse(int price, ParamControl& ctlParam)
        : AbilityRechargeStrategy(TYPE_ABILITY_RECHARGE::heartUse, 1), heartCond(price), ctlParam(ctlParam) {}

    int total() const override { return count + freeCount; }
    void Init(Action callback) override;
    void SetFullCharge() override { freeCount = 1; }
    void Use() override;
    void OnEnd() override;

private:
    float charge() const override { return total() > 0 || heartCond < heartRemain ? 1 : 0; }
    void CheckEnergy();
    void OnEnergyChange(const EBatteryEvent&) { CheckEnergy(); }

    int heartCond, heartRemain = 0;
    int freeCount = 0;  // uses that cost nothing
    ParamControl& ctlParam;
};

/// When a combo of at least so many breaks.
class ArsComboFail : public AbilityRechargeStrategy {
public:
    explicit ArsComboFail(int combos) : AbilityRechargeStrategy(TYPE_ABILITY_RECHARGE::comboFail), comboCond(combos) {}

    void Init(Action callback) override;
    void SetFullCharge() override { count = 1; }
    void Use() override;

private:
    static constexpr int NoCombo = -1;

    float charge() const override { return count > 0 ? 1 : 0; }
    void OnCombo(const EActionEvent& event);
    void OnComboFail(const EActionEvent& event);

    int comboCond, comboLast = NoCombo;
};
