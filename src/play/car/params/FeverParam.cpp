/*
 * Runs the timed boost whose `speedMax` and `acc` `MoveParam` reads while `active` is set. `Use`
 * starts it, `Update` counts it down for the player's car, and `Reset` ends it; start and end are
 * announced by events. `Toggle` sets the same fields without any event.
 */
#include "play/car/params/FeverParam.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/settings/GameSettings.h"
#include "play/Game.h"
#include "play/car/CarActionRecevier.h"
#include "play/car/params/ParamControl.h"
#include "play/score/ActionLogger.h"

float FeverParam::Use() {
    CarSetting& setting = *ctlParam.setting;
    // The booster's duration is zeroed as it is read, so the next call falls back to the car's
    // own.
    const float seconds =
        setting.boosterFeverDuration > 0 ? std::exchange(setting.boosterFeverDuration, 0) : setting.feverDuration;
    return Use(seconds, setting.feverSpeedMax);
}

float FeverParam::Use(float seconds, float topSpeed) {
    const CarSetting& setting = *ctlParam.setting;
    active = true;
    duration = setting.feverTimeScale() * seconds;
    speedMax = setting.feverSpeedScale() * topSpeed;
    acc = setting.feverAcc;
    elapsed = 0;
    elapsedVibration = GameSettings::instance().feverVibrationRepeat;  // the first is due at once

    const Vec3 pos = ctlParam.ctlCar->pos();
    if (const auto car = ctlParam.ctlCar.As<CarActionRecevier>()) car->ctlLogger->AddActionFever(pos);
    G.DispatchEvent(EventCreator::FeverStartEvent(pos, duration));
    G.DispatchEvent(EventCreator::CarParamChangeEvent("fever", true));
    return duration;
}

void FeverParam::Toggle(bool b) {
    active = b;
    // For a ghost the 10 is no limit, as `Update` leaves ghosts alone.
    duration = b ? 10 : 0;
    if (!b) return;
    elapsed = 0;
    speedMax = ctlParam.setting->feverSpeedMax;
    acc = ctlParam.setting->feverAcc;
}

void FeverParam::Update() {
    if (!active || !ctlParam.isActor) return;
    elapsed += Game.deltaTime();
    if (elapsed >= duration) return Reset();

    elapsedVibration += Game.deltaTime();
    if (elapsedVibration < GameSettings::instance().feverVibrationRepeat) return;
    elapsedVibration = 0;
    ctlParam.ctlCar->Vibrate(Zelkin::VibrationStyle::LIGHT);
}

void FeverParam::Reset() {
    // Without this check a revive would announce the end of a Fever that was not running.
    if (!std::exchange(active, false)) return;
    G.DispatchEvent(EventCreator::FeverEndEvent());
    G.DispatchEvent(EventCreator::CarParamChangeEvent("fever", false));
}

float FeverParam::percent() const {
    return active ? 1 - engine::Clamp01(elapsed / duration) : 0;
}
