// The three ways in which shots move. None ends by itself.
// Here are ObstacleMovingStraightParam, ObstacleMovingCurvedParam and ObstacleMovingTargetParam.
#pragma once

#include "track/obstacles/movements/ObstacleMovement.h"

/// Along the grid, the way that it faces at its start.
class ObstacleMovingStraightParam : public ObstacleMovement {
public:
    using ObstacleMovement::ObstacleMovement;

private:
    void Start() override;
    void Step(float seconds) override;

    ObstacleSpeed pace_{owner};
    Vec3 dir_{0};
};

/// The same in an arc.
class ObstacleMovingCurvedParam : public ObstacleMovement {
public:
    using ObstacleMovement::ObstacleMovement;

private:
    void Start() override;
    void Step(float seconds) override;

    Vec3 velocity_{0};  // before its own time scale
};

/// Steering at the player's car.
class ObstacleMovingTargetParam : public ObstacleMovement {
public:
    using ObstacleMovement::ObstacleMovement;

private:
    void Start() override { targetTransform_ = FindQuarry(); }
    void Step(float seconds) override;

    ObstacleSpeed pace_{owner};
    Ref<Object> targetTransform_;
};
