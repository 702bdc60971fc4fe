/*
 * Follows the accelerometer with a slow average and notifies the listeners when a reading strays
 * far enough from it, then rests for `repeatDelay`.
 */
#include "services/device/ShakeDetector.h"

#include "engine/input/Accelerometer.h"

namespace Zelkin {

std::string ShakeDetector::ToString() const {
    const auto text = [](Vec3 v) { return fmt::format("({:.1f}, {:.1f}, {:.1f})", v.x, v.y, v.z); };
    return fmt::format("[ShakeDetector]\n  lowPassValue={}\n  deltaAcceleration={}", text(lowPassValue_),
                       text(deltaAcceleration_));
}

void ShakeDetector::OnFirstFrame() {
    lowPassFilterFactor_ = accelerometerUpdateInterval / lowPassKernelWidthInSeconds;
    // Squared once here, so that each frame can compare a dot product without a root: 2 g becomes
    // 4.
    detectionThreshold_ = shakeDetectionThreshold * shakeDetectionThreshold;
    // Starting from zero would make the first reading look like a leap.
    lowPassValue_ = engine::Accelerometer::Get().acceleration;
}

void ShakeDetector::OnFrame() {
    // The average stands still during the rest.
    if (fired_ > 0) {
        fired_ -= engine::Time::Delta();
        return;
    }
    const Vec3 acceleration = engine::Accelerometer::Get().acceleration;
    // The average moves first, so the difference is a little less than the leap: with a factor of
    // 1/60, 2 g takes a leap of about 2.03 g.
    lowPassValue_ = engine::Lerp(lowPassValue_, acceleration, lowPassFilterFactor_);
    deltaAcceleration_ = acceleration - lowPassValue_;
    if (glm::dot(deltaAcceleration_, deltaAcceleration_) < detectionThreshold_) return;
    fired_ = repeatDelay;
    onShakeDetected.Notify();
}

}  // namespace Zelkin
