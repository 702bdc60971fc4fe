// A car's jump, and the tilt of its nose in the air. Speeds are in blocks a second.
#pragma once

#include "Common.h"
#include "play/ghosts/GhostHistory.h"

#include <string>

class ParamControl;

class JumpParam {
public:
    // The most that the nose tilts, in degrees.
    static constexpr float GROUND_ANGLE_MAX = 17;
    static constexpr float SLOPE_ANGLE_MAX = 8;

    enum class Phase { grounded, begun, airborne };  // a jump that has begun may still touch the ground

    explicit JumpParam(ParamControl& ctlParam) : ctlParam(ctlParam) {}

    void InitAction_Single(bool playAni);
    void InitAction_Multi();
    /// In multiples of a plain jump. `downScale` lifts only a second jump: the first rises as always.
    void InitAction_Custom(float downScale, float forwardScale);
    /// Drops the car fast.
    void Fall();

    void CheckPhase(bool isGrounded);
    void ApplyRotation(Object& car) const;
    void Reset();

    bool active() const { return phase != Phase::grounded; }
    /// It has a jump left.
    bool available() const;

    // For ghost records.
    std::string ToSyncParam() const;
    void Sync(const std::string& text);
    void Sync(const GhostHistory::JumpParamP& recorded);

    float forwardSpeed = 0;
    float downSpeed = 0;     // despite its name, upwards
    float downSpeedMax = 0;  // at which a second jump rises
    int count = 0;           // jumps since it stood on the ground
    double pressTime = 0;    // of the last take-off, on the real clock
    Phase phase = Phase::grounded;
    double lastAnimTime = 0;

private:
    void TakeOff();

    ParamControl& ctlParam;
};
