/*
 * Counts the tap and gives the car the sign's own position to align to.
 */
#include "track/signs/SignAlignCenter.h"

#include "play/car/CarActor.h"

void SignAlignCenter::OnSignAction(CarActor& car) {
    ++touchCount;
    const Vec3 center = pos();
    car.OnSign_Align(center.x, center.y, center.z, 0);
}
