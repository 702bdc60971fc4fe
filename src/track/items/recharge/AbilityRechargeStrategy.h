// When an ability may fire: its charges, the cool-down that follows a use, and the progress that its button shows. This
// base never gains a charge by itself; Strategies.h has the kinds that do.
#pragma once

#include "Common.h"
#include "model/enums/Abilities.h"

#include <memory>
#include <string>

class ParamControl;

class AbilityRechargeStrategy : public engine::Tracked {
public:
    NESTED_NAMED_ENUM(STATE_UPDATE, normal, cooltime, wait);

    /// `rp` is the kind's one parameter: charges, seconds, combos or energy.
    static std::unique_ptr<AbilityRechargeStrategy> Create(TYPE_ABILITY_RECHARGE rt, float rp, ParamControl& ctlParam);

    explicit AbilityRechargeStrategy(TYPE_ABILITY_RECHARGE type, int count = 0) : type(type), count(count) {}

    virtual int total() const { return count; }
    virtual bool available() const { return isNormal() && total() > 0; }
    /// From 0 to 1: of the charge, or what is left of the cool-down.
    float progress() const;

    virtual void Init(Action callback) { onEndCooltime = std::move(callback); }
    virtual void SetFullCharge() {}
    /// Of what a charge takes.
    virtual void SetScale(float) {}
    virtual void Reset(int charges) { count = charges; }
    virtual void Incr(int charges) { count += charges; }
    virtual void Use() { --count; }

    void SetCooltime(float duration);
    /// Like a cool-down, but until it is told otherwise.
    void SetWait(bool wait);
    /// A cool-down ends with the next update.
    virtual void Cancel();
    /// Once a frame.
    virtual void Update();
    virtual void OnEnd();

    std::string ToString() const;

    const TYPE_ABILITY_RECHARGE type;
    STATE_UPDATE updateState = STATE_UPDATE::normal;

protected:
    /// The `progress` of the normal state.
    virtual float charge() const { return 0; }
    bool isNormal() const { return updateState == STATE_UPDATE::normal; }
    bool isCharging() const { return isNormal() && count <= 0; }

    int count;  // charges that are ready

private:
    float cooltimeDuration = 0, cooltime = 0;  // seconds in all, and left
    Action onEndCooltime;
};
