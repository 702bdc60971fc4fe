// One skill of a car or a pet. The derived class says what it does; its recharge strategy says when it may.
#pragma once

#include "Common.h"
#include "model/enums/Abilities.h"

#include <memory>
#include <string>

class AbilityManager;
class AbilityRechargeStrategy;
class CarControl;
class ParamControl;

class AbilityBase : public engine::Tracked {
public:
    /// From {"ut": use, "rt": recharge, "rp": its parameter, "t1": action, "t2": its target, "p1", "p2"}. Null for an
    /// unknown action; throws when a key that the action needs is missing or unreadable.
    static std::unique_ptr<AbilityBase> Create(const Dict& json, ParamControl& ctlParam);

    AbilityBase();
    ~AbilityBase() override;

    // What the button shows. Without a strategy: false, 0, 0 and none.
    virtual bool available() const;
    int count() const;
    float progress() const;  // 0 to 1
    TYPE_ABILITY_RECHARGE rechargeType() const;

    /// Once it has its owner.
    virtual void Init();
    /// Once a frame; tells whether it is available now.
    virtual bool Update();
    void SetFullCharge();
    void SetRechargeScale(float scale);
    /// Acts, and uses up a charge.
    virtual void Execute() {}
    /// Cuts a cool-down short.
    virtual void Cancel();
    virtual void OnEndCooltime() {}

    std::string ToString() const;

    AbilityManager* owner = nullptr;
    TYPE_ABILITY_ACTION actionType = TYPE_ABILITY_ACTION::none;
    TYPE_ABILITY_USE useType = TYPE_ABILITY_USE::start;
    std::unique_ptr<AbilityRechargeStrategy> ars;  // none for what acts once at the start

protected:
    CarControl& car() const;
};
