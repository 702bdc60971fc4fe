// A flag beside the road. The one that the car passed last is up, and there it comes back after a fall.
#pragma once

#include "track/signs/SignBase.h"

class SignCheck : public SignBase {
public:
    void OnCreated() override;
    void OnSignAction(CarActor& car) override;
    /// When the car passes any flag, all others are switched off, even those that it has yet to reach.
    void Toggle(bool on);

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("aniOn", &SignCheck::aniOn);
        d.Field("aniOff", &SignCheck::aniOff);
        d.Field("isLeft", &SignCheck::isLeft);
    }

    Ref<Object> aniOn, aniOff;
    bool isLeft = false;
};
