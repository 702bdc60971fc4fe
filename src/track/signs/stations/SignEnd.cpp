#include "track/signs/stations/SignEnd.h"

#include "play/car/CarActor.h"
#include "track/signs/stations/PlimDoor.h"

void SignEnd::PlayAni_Wait() {
    door->PlayAnimation_Wait();
}

void SignEnd::OnCreated() {
    SignBase::OnCreated();
    useTriggerEnter = useTriggerExit = true;
    door = PlimDoor::Create(1, *holder);
}

void SignEnd::OnSignAction(CarActor& car) {
    ++touchCount;
    door->PlayAnimation_Finish();
    // Tall, so that a car in the air leaves it at the same place as one on the ground.
    const Ref<engine::BoxCollider> zone = object().Get<engine::BoxCollider>();
    zone->SetCenter({0, 1.5f, 0.1f});
    zone->SetSize({1, 3, 1});
    car.OnEnterSignEnd(*this);
}

void SignEnd::OnSignActionEnd(CarActor& car) {
    car.OnExitSignEnd(*this);
}
