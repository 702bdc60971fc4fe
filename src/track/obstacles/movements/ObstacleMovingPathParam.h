// Moves an obstacle along the `WaypointPath` beside it, at an even speed and by a clock of its own.
#pragma once

#include "engine/animation/Tween.h"
#include "track/obstacles/movements/ObstacleMovement.h"

class ObstacleMovingPathParam : public ObstacleMovement {
public:
    using ObstacleMovement::ObstacleMovement;
    ~ObstacleMovingPathParam() override { pathTween_.Kill(); }

    void OnHit() override { pauseDuration_ = 1.5f; }

private:
    void Start() override;
    void Step(float seconds) override;

    engine::Tween pathTween_;  // never played, only set to `elapsed_`
    float elapsed_ = 0;
    float pauseDuration_ = 0;  // seconds left
};
