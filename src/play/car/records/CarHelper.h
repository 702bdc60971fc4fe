// Hands a car to the moving block that it stands on, and makes the anchor of its trails.
#pragma once

#include "Common.h"

class CarBounds;
class MovingBlock;
class TrackManager;

class CarHelper {
public:
    /// At the car's rear.
    static Ref<Object> CreateTrailBase(Object& car, const CarBounds& bounds);

    /// Looks under both sides of the car.
    void FindMovingFloor(const TrackManager& track, Object& car, Vec3 position, bool useXAxis, bool isGrounded,
                         float halfWidth);
    /// From now on that one carries the car, or none.
    void SetMovingFloor(Object& car, Ref<MovingBlock> floor);
    void RemoveMovingFloor(Object& car);

    Ref<MovingBlock> currMovingFloor;
};
