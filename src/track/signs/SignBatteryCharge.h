// A tap gives energy back: the nearer the centre, the more.
#pragma once

#include "track/signs/SignBase.h"

class SignBatteryCharge : public SignBase {
public:
    bool GetCheckDirection() const override { return false; }
    void OnSignAction(CarActor& car) override;
};
