// A run whose car is watched closely.
#pragma once

#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/modes/GameModeBase.h"
#include "support/run/StageRun.h"

/// The slowest is that of the engine's longest step.
inline constexpr int FrameRates[] = {20, 30, 60, 144};

inline SmallMap StraightRoad(int blocks) {
    SmallMap map;
    map.Road(blocks).Finish();
    return map;
}

class CarRun : public StageRun {
public:
    /// The car is under way when this returns.
    explicit CarRun(const SmallMap& map, const StageEntry& entry = {}, int frameRate = 60) : StageRun(map, entry) {
        SetStep(1.0 / frameRate);
        RunFrames(2);
    }

    ParamControl& param() const { return *car().ctlParam; }
    CarSetting& setting() const { return *param().setting; }
    /// Blocks from the start, on a road that has not turned.
    float along() const { return -carPosition().z; }
    /// Also after a revive, which ends with a countdown.
    bool UntilDriving() {
        return Until([&] { return Game.isReady() && !car().cancelUpdate(); });
    }
    bool UntilAlong(float blocks) {
        return Until([&] { return along() >= blocks; });
    }
};
