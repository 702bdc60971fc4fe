/*
 * Places the trail anchor behind the car, and sees to it that one moving block at most carries the
 * car. `FindMovingFloor` looks the block up and `SetMovingFloor` makes the change, letting go of
 * the old block before it takes the new.
 */
#include "play/car/records/CarHelper.h"

#include "constants/Constants.h"
#include "core/space/QuaternionExtensions.h"
#include "play/car/looks/CarBounds.h"
#include "track/build/TrackManager.h"
#include "track/gimmicks/MovingBlock.h"

Ref<Object> CarHelper::CreateTrailBase(Object& car, const CarBounds& bounds) {
    // A direction from the table, not the car's exact rotation, which may be between two in a
    // turn.
    const Vec3 ahead = Constants::DIRECTIONS[QuaternionExtensions::ToDirIndex(car.rotation())];
    const Ref<Object> anchor = Object::Create("GUIDE_TRAIL", &car);
    anchor->SetPosition(car.position() + engine::Up * bounds.centerY() - ahead * bounds.halfLength);
    return anchor;
}

void CarHelper::FindMovingFloor(const TrackManager& track, Object& car, Vec3 position, bool useXAxis, bool isGrounded,
                                float halfWidth) {
    const Vec3 toSide = (useXAxis ? engine::Right : engine::Forward) * halfWidth;
    const std::array sides{position - toSide, position + toSide};
    SetMovingFloor(car, track.GetMovingFloor(isGrounded, sides));
}

void CarHelper::SetMovingFloor(Object& car, Ref<MovingBlock> floor) {
    // Without this, a car that stays on its block would be released and taken again at each call.
    if (floor == currMovingFloor) return;
    RemoveMovingFloor(car);
    currMovingFloor = floor;
    if (floor) floor->SetPlatformTarget(car, true);
}

void CarHelper::RemoveMovingFloor(Object& car) {
    if (currMovingFloor) currMovingFloor->SetPlatformTarget(car, false);
    currMovingFloor = nullptr;
}
