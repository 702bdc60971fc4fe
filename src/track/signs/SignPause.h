// One tap stops the car on it, the next lets it drive on.
#pragma once

#include "track/signs/SignBase.h"

class SignPause : public SignBase {
public:
    /// The one that holds the player's car; none while it drives.
    static Ref<SignPause> Holding();

    void OnCreated() override;
    bool IsCorrectDirection(int carDir) const override { return IsOnAxis(carDir); }
    void OnSignAction(CarActor& car) override;

private:
    Ref<engine::BoxCollider> zone;
    Vec3 sizeOrig;
};
