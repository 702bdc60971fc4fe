// Tells when the device is shaken: when its acceleration leaps away from its own recent average.
//
//     ShakeDetector::instance().onShakeDetected.Add({this, &Console::Open});
#pragma once

#include "enginekit/objects/SingletonMB.h"

namespace Zelkin {

/// It goes with its scene, and its listeners with it.
class ShakeDetector : public SingletonMB2<ShakeDetector> {
public:
    using ShakeDetectedHandler = Action;

    std::string ToString() const;

    void OnFirstFrame() override;
    void OnFrame() override;

    static void Describe(auto& d) {
        d.Field("accelerometerUpdateInterval", &ShakeDetector::accelerometerUpdateInterval);
        d.Field("lowPassKernelWidthInSeconds", &ShakeDetector::lowPassKernelWidthInSeconds);
        d.Field("shakeDetectionThreshold", &ShakeDetector::shakeDetectionThreshold);
        d.Field("repeatDelay", &ShakeDetector::repeatDelay);
    }

    Listeners<> onShakeDetected;

    // The first three are read once, before the first frame.
    float accelerometerUpdateInterval = 1.f / 60;  // seconds
    float lowPassKernelWidthInSeconds = 1;
    float shakeDetectionThreshold = 2;  // g
    float repeatDelay = 1.4f;           // seconds of rest after a shake

private:
    float lowPassFilterFactor_ = 0;
    float detectionThreshold_ = 0;  // squared
    Vec3 lowPassValue_{0}, deltaAcceleration_{0};
    float fired_ = 0;  // what is left of the rest
};

}  // namespace Zelkin
