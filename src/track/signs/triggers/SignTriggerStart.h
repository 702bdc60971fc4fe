// A plate that sets its targets going: when the car comes onto it, or when the car has stayed on it for a while.
#pragma once

#include "track/signs/triggers/TriggerSign.h"

class SignTriggerStart : public TriggerSign<IStartTriggerTarget> {
public:
    void Reset(CarActor&) override { elapsed = 0; }
    void OnSignAction(CarActor& car) override;
    void OnSignActionStay(CarActor& car) override;

    static void Describe(auto& d) {
        TriggerSign::Describe(d);
        d.Field("triggerType", &SignTriggerStart::triggerType);
        d.Field("duration", &SignTriggerStart::duration);
    }

    TYPE_TRIGGER triggerType = TYPE_TRIGGER::once;
    float duration = 0;  // seconds that the car must stay

private:
    void OnTriggerStay(engine::Collider& other) override { ReportStay(other); }
    void Fire();

    float elapsed = 0;
};
