// A tap brings the car back to the middle of its lane.
#pragma once

#include "track/signs/SignBase.h"

class SignAlignCenter : public SignBase {
public:
    void OnSignAction(CarActor& car) override;
};
