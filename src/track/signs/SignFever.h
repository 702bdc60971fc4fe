// A tap starts a short fever: the nearer the centre, the longer.
#pragma once

#include "track/signs/SignBase.h"

class SignFever : public SignBase {
public:
    void OnSignAction(CarActor& car) override;
};
