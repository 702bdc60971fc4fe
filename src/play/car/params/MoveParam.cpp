/*
 * Works out how fast, which way and in which lane a car drives. `UpdateSpeedWith` takes the speed
 * through acceleration, slope and limits; the gear then follows from the result and sets the
 * acceleration for the next frame. `speed` is what the car keeps and `speedFinal` what it moves
 * by, so a paused car goes on at its old speed. For the player's car the results are copied to
 * `Game`.
 */
#include "play/car/params/MoveParam.h"

#include "constants/Constants.h"
#include "core/text/Format.h"
#include "core/text/stringExtensions.h"
#include "play/Game.h"
#include "play/car/CarControl.h"
#include "play/car/looks/CarBounds.h"
#include "play/car/params/ParamControl.h"
#include "play/score/ComboParam.h"
#include "play/stage/WorldEnvironment.h"

MoveParam::MoveParam(ParamControl& ctlParam) : gearRange{1, 2, 3, 4, ctlParam.setting->speedMax}, ctlParam(ctlParam) {
    Reset(0, ctlParam.setting->speedMax * 0.9f);
}

void MoveParam::Reset(int heading, float startSpeed) {
    SetActive(true);
    SetDirIdx(heading, ctlParam.ctlCar->pos(), *ctlParam.ctlCar->bodyBounds);
    // Set directly: `SetSpeed` would read the combo, which does not exist yet when the constructor
    // calls this.
    speed = speedFinal = startSpeed;
    OnSpeedChanged();
}

void MoveParam::SetDirIdx(int heading, Vec3 position, const CarBounds& bounds) {
    dir = Constants::DIRECTIONS.at(heading);
    dirIdx = heading;
    dirY = static_cast<float>(heading) * 90;
    useX = heading % 2 == 0;

    // Lanes are one block wide and centred on whole coordinates: 3.2 with a half width of 0.3
    // gives the middle 3 and the limits 2.8 and 3.2.
    const auto middle = static_cast<float>(engine::RoundToInt(position[sideAxis()]));
    const float room = 0.5f - bounds.halfWidth;
    (useX ? positionLimitX : positionLimitZ) = {middle - room, middle + room};
}

void MoveParam::ShiftLane(Vec3 by) {
    for (float& limit : positionLimitX) limit += by.x;
    for (float& limit : positionLimitZ) limit += by.z;
}

void MoveParam::UpdateSpeedWith(bool jump, bool turn) {
    const CarSetting& setting = *ctlParam.setting;
    if (ctlParam.energy->remains <= 0) {
        speed -= setting.dec * Game.deltaTime();
        // Without energy the car slows to the lowest speed and then stops at once.
        if (speed < setting.speedMin) speed = 0;
    } else if (active) {
        if (!jump && !turn) {
            acc = (ctlParam.fever->active ? ctlParam.fever->acc : gearAcc) * ctlParam.world->groundFriction;
            if (ctlParam.isHold) acc *= 2;
            speed = ctlParam.slope->CalcSpeed(speed + acc * Game.deltaTime(), gearAcc);
        }
        speed = glm::clamp(speed, setting.speedMin, speedMax());
    }
    // Comes after the limits, so a lock can hold a speed outside them.
    if (lockSpeed > 0) speed = lockSpeed;
    speedFinal = active ? speed : 0;
    OnSpeedChanged();
}

void MoveParam::CheckGear() {
    // Speed 2.5 passes the bounds 1 and 2 and gives gear 2. From 4 upwards the gear stays 4, so
    // `gearAccList` needs five entries.
    gearIdx = 0;
    while (gearIdx < 4 && speed >= gearRange[gearIdx]) ++gearIdx;
    gearAcc = ctlParam.setting->acc * ctlParam.setting->gearAccList.at(gearIdx);
}

void MoveParam::IncrSpeed(float amount) {
    SetSpeed(speed + amount);
}

void MoveParam::IncrSpeed(float amount, float min) {
    // With `min` 4, a loss of 3 takes speed 5 to 4, but leaves speed 3 as it is instead of raising
    // it.
    if (amount > 0 || speed + amount > min) {
        IncrSpeed(amount);
    } else if (speed > min) {
        SetSpeed(min);
    }
}

float MoveParam::speedPercent() const {
    return engine::Clamp01(speed / ctlParam.setting->speedMax);
}

float MoveParam::speedMax() {
    const CarSetting& setting = *ctlParam.setting;
    // Combos past the end of the list keep its last entry, and an empty list adds nothing.
    const int combo = std::min(ctlParam.combo->count, static_cast<int>(setting.comboSpeedList.size()));
    comboSpeed = combo < 1 ? 0 : setting.comboSpeedList[combo - 1] * (1 + setting.comboSpeedScale);
    return comboSpeed + (ctlParam.fever->active ? ctlParam.fever->speedMax : setting.speedMax);
}

std::string MoveParam::ToSyncParam() const {
    return Format("{0},{1},{2},{3},{4},{5},{6}", speed, speedFinal, lockSpeed, comboSpeed, gearIdx, gearAcc, acc);
}

void MoveParam::Sync(const std::string& text) {
    // Seven values in the order of `ToSyncParam`; the gear arrives as a float and is rounded back.
    const std::vector<float> values = stringExtensions::ToFloatArray(text);
    Sync(GhostHistory::MoveParam{.speed = values.at(0),
                                 .speedFinal = values.at(1),
                                 .lockSpeed = values.at(2),
                                 .comboSpeed = values.at(3),
                                 .gearIdx = engine::RoundToInt(values.at(4)),
                                 .gearAcc = values.at(5),
                                 .acc = values.at(6)});
}

void MoveParam::Sync(const GhostHistory::MoveParam& recorded) {
    speed = recorded.speed;
    speedFinal = recorded.speedFinal;
    lockSpeed = recorded.lockSpeed;
    comboSpeed = recorded.comboSpeed;
    gearIdx = recorded.gearIdx;
    gearAcc = recorded.gearAcc;
    acc = recorded.acc;
}

void MoveParam::SetActive(bool moves) {
    active = moves;
    if (ctlParam.isActor) Game.carPaused = !moves;
}

void MoveParam::SetSpeed(float wished) {
    speed = speedFinal = glm::clamp(wished, ctlParam.setting->speedMin, speedMax());
    OnSpeedChanged();
}

void MoveParam::OnSpeedChanged() {
    CheckGear();
    if (!ctlParam.isActor) return;
    Game.carSpeed = speed;
    Game.carSpeedPercent = speedPercent();
}
