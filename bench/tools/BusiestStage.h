// The adventure's stage with the most triangles in view, on which every figure about the play is taken.
#pragma once

#include "driver/Ride.h"

/// Those that have a map.
std::vector<int> AdventureStages();

Route BusiestStage();

/// Has the exact driver clear it, and calls `runFrame` for every frame after the countdown.
void DriveBusiestStage(const std::function<void()>& runFrame);
