#include "Rooms.h"
#include "engine/object/ComponentClasses.h"
#include "play/car/CarActor.h"

void Rooms::Cars() {
    engine::RegisterComponents<CarActor>();
}
