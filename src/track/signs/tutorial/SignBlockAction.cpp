#include "track/signs/tutorial/SignBlockAction.h"

#include "play/car/CarActor.h"
#include "track/text/MapFields.h"

void SignBlockAction::Init(const std::vector<std::string>& config) {
    const MapFields items(config);
    colliderPos = items.Triple(1);
    colliderSize = items.Triple(4);
}

void SignBlockAction::OnCreated() {
    SignBase::OnCreated();
    useTriggerEnter = useTriggerExit = true;
}

void SignBlockAction::OnFirstFrame() {
    const Ref<engine::BoxCollider> zone = object().Get<engine::BoxCollider>();
    zone->SetCenter(colliderPos);
    zone->SetSize(colliderSize);
}

void SignBlockAction::OnSignAction(CarActor& car) {
    ++touchCount;
    car.blockTouch = true;
}

void SignBlockAction::OnSignActionEnd(CarActor& car) {
    car.blockTouch = false;
}
