// A car's speed, gear, heading and lane. Speeds are in blocks a second.
#pragma once

#include "Common.h"
#include "play/ghosts/GhostHistory.h"

#include <array>
#include <string>

class CarBounds;
class ParamControl;

class MoveParam {
public:
    explicit MoveParam(ParamControl& ctlParam);

    void Reset(int dir, float speed);
    /// Takes the heading, and the lane that runs through `position`.
    void SetDirIdx(int dirIdx, Vec3 position, const CarBounds& bounds);
    void ShiftLane(Vec3 by);
    /// Once a frame. In a jump or a turn the car keeps its speed.
    void UpdateSpeedWith(bool jump, bool turn);
    void CheckGear();

    // These keep between the lowest and the top speed. A loss stops at `min`, where one is given.
    void IncrSpeed(float amount);
    void IncrSpeed(float amount, float min);
    void IncrSpeedPercent(float percent) { IncrSpeed(speed * percent); }
    void IncrSpeedPercent(float percent, float min) { IncrSpeed(speed * percent, min); }
    void SetLockSpeed(float lockSpeed) { this->lockSpeed = lockSpeed; }
    void ResetComboSpeed() { comboSpeed = 0; }
    void Pause() { SetActive(false); }
    void Resume() { SetActive(true); }

    /// Of the car's plain top speed, from 0 to 1.
    float speedPercent() const;
    /// With the combo and Fever. Brings `comboSpeed` up to date.
    float speedMax();
    /// The index in a vector of the axis that runs across the lane.
    int sideAxis() const { return useX ? 0 : 2; }

    // For ghost records.
    std::string ToSyncParam() const;
    void Sync(const std::string& text);
    void Sync(const GhostHistory::MoveParam& recorded);

    bool active = true;  // false on a stop sign, and while it is thrown
    int dirIdx = 0;      // into `Constants::DIRECTIONS`
    float dirY = 0;      // degrees
    Vec3 dir{0};
    bool useX = true;                                         // it drives along z
    std::array<float, 2> positionLimitX{}, positionLimitZ{};  // of its centre in the lane: lowest, highest

    float speed = 0;
    float speedFinal = 0;  // by which it moves
    float lockSpeed = 0;   // holds the speed while above 0
    float comboSpeed = 0;  // what the combo adds to the top speed
    std::array<float, 5> gearRange{};
    int gearIdx = 0;
    float gearAcc = 0;
    float acc = 0;  // of the last frame that had any

private:
    void SetActive(bool moves);
    void SetSpeed(float wished);
    void OnSpeedChanged();

    ParamControl& ctlParam;
};
