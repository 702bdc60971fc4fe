// At a tap the car rams the boss, and comes down on the exit.
#pragma once

#include "track/signs/SignBase.h"

class SignAttack2 : public SignBase {
public:
    void OnSignAction(CarActor& car) override;
    void ClearActionState() override;

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("exit", &SignAttack2::exit);
    }

    Ref<Object> exit;  // none: the sign itself
};
