// A switch that flips, and its targets with it, whenever the car comes onto it.
#pragma once

#include "track/signs/triggers/TriggerSign.h"

class SignTriggerToggle : public TriggerSign<IToggleTriggerTarget> {
public:
    void OnSignAction(CarActor& car) override;

    static void Describe(auto& d) {
        TriggerSign::Describe(d);
        d.Field("isOn", &SignTriggerToggle::isOn);
        d.Field("onState", &SignTriggerToggle::onState);
        d.Field("offState", &SignTriggerToggle::offState);
    }

    bool isOn = false;
    Ref<Object> onState, offState;  // they follow `isOn` from the first flip on
};
