// A tap launches missiles at the boss, one for each combo.
#pragma once

#include "track/signs/SignBase.h"

class SignAttack : public SignBase {
public:
    bool IsCorrectDirection(int) const override { return true; }
    void OnSignAction(CarActor& car) override;

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("pivot", &SignAttack::pivot);
    }

    Ref<Object> pivot;  // where they start; none: at the sign
};
