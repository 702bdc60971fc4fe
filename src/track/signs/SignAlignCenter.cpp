#include "track/signs/SignAlignCenter.h"

#include "play/car/CarActor.h"

void SignAlignCenter::OnSignAction(CarActor& car) {
    ++touchCount;
    car.OnSign_Align(pos(), 0);
}
