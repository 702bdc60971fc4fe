// The skills of one car and its pet: it makes them from the start reply's descriptions, charges them frame by frame and
// sets them off. The Fever button belongs to `activeAbility`.
#pragma once

#include "Common.h"
#include "track/items/abilities/AbilityBase.h"

#include <memory>
#include <string>
#include <vector>

class CarControl;

class AbilityManager {
public:
    explicit AbilityManager(CarControl& ctlCar) : ctlCar(ctlCar) {}

    /// Makes the fever skill, with its recharge kind and that kind's parameter.
    void Init(int rt, float rp);
    /// From a dictionary, or from one as JSON text. What describes no ability is named in the log and passed over.
    void Create(const Value& json);
    /// Null before `Init`; a ghost never has one.
    AbilityBase* activeAbility() const { return abActive.get(); }

    /// Of the fever skill and of all others on its button.
    void SetFullCharge();
    /// Once, when the car's parameters are ready.
    void ExecuteChangeParam();
    /// Once a frame.
    void Update();
    /// The fever skill and all others on its button, whatever their charge.
    void ExecuteActive();
    void CancelActive();

    CarControl& ctlCar;

private:
    using Abilities = std::vector<std::unique_ptr<AbilityBase>>;

    void ForEachOnButton(auto operation);

    Abilities abChangeParamList, abAutoList, abClickList;
    std::unique_ptr<AbilityBase> abActive;
};
