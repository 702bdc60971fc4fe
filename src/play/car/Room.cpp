/*
 * Registers the car actor and its clip listener as engine components.
 */
#include "Rooms.h"
#include "engine/object/ComponentClasses.h"
#include "play/car/CarActor.h"
#include "play/car/looks/CarAnimationEventListener.h"

void Rooms::Cars() {
    engine::RegisterComponents<CarActor, CarAnimationEventListener>();
}
