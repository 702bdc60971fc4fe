// The finish, with the door that takes the car home. Entering it takes the controls away; leaving it ends the lap.
#pragma once

#include "track/signs/SignBase.h"

class PlimDoor;

class SignEnd : public SignBase {
public:
    void PlayAni_Wait();

    void OnCreated() override;
    void OnSignAction(CarActor& car) override;
    void OnSignActionEnd(CarActor& car) override;

    static void Describe(auto& d) {
        SignBase::Describe(d);
        d.Field("holder", &SignEnd::holder);
        d.Field("slotCamPos", &SignEnd::slotCamPos);
    }

    Ref<Object> holder;      // where the door stands
    Ref<Object> slotCamPos;  // what the camera looks at in the clear show
    Ref<PlimDoor> door;
};
