// Knows the track's slopes, pitches the car to the one it is on, and makes it slower uphill and faster downhill.
#pragma once

#include "play/car/params/Swing.h"

#include <array>
#include <unordered_map>

class ParamControl;

class SlopeParam {
public:
    // By steepness: rises of one to four quarters in a block.
    static constexpr std::array<float, 4> ANGLE_LIST{14.03625f, 26.56506f, 36.86992f, 45};
    static constexpr std::array<float, 4> ANGLE_COS_LIST{0.9701425f, 0.8944271f, 0.7999998f, 0.70710677f};

    /// The track must stand by now.
    explicit SlopeParam(ParamControl& ctlParam);
    void InitSlopeInfos();

    void CheckGround(const Object& car, int currDirIdx);
    void ApplyRotation(Object& car);
    /// The horizontal share of a speed along the road.
    float CalcSpeed(float speed) const;
    /// What this frame's climb leaves of it.
    float CalcSpeed(float speed, float gearAcc) const;
    void Reset();

    /// On a slope.
    bool isLocated() const { return currIdx != 0; }
    float angle() const { return active || isLocated() ? currAngle : 0; }

    bool active = false;  // the pitch is changing
    int currIdx = 0;      // the steepness under the car: 1 to 4 uphill, −1 to −4 downhill
    float currAngle = 0;  // the pitch that it is going to, 0 to 360
    Swing swing;
    std::unordered_map<engine::Id, int> slopeInfos;  // the steepness of each piece

private:
    int SlopeBelow(const Object& car, int currDirIdx) const;
    void StartRotation(float pitch, float toAngle);

    ParamControl& ctlParam;
};
