#include "track/signs/stations/SignCheck.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/car/CarActor.h"

void SignCheck::OnCreated() {
    SignBase::OnCreated();
    useTriggerEnter = true;
}

void SignCheck::OnSignAction(CarActor& car) {
    ++touchCount;
    car.OnEnterSignCheck(*this);
}

void SignCheck::Toggle(bool on) {
    aniOn->SetActive(on);
    aniOff->SetActive(!on);
    if (on) G.DispatchEvent(isLeft ? EventCreator::CheckPointLeftOn() : EventCreator::CheckPointRightOn());
}
