// At a tap the car flies to the exit.
#pragma once

#include "track/signs/SignBase.h"

class SignTeleport : public SignBase {
public:
    bool IsCorrectDirection(int carDir) const override { return exit && carDir == dirIdx; }
    void OnSignAction(CarActor& car) override;
    void ClearActionState() override;

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("exit", &SignTeleport::exit);
    }

    Ref<Object> exit;
};
