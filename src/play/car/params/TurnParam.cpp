/*
 * Swings the yaw to its new angle and writes back only that, so a pitch swing can run alongside.
 */
#include "play/car/params/TurnParam.h"

#include "engine/object/Object.h"
#include "play/Game.h"
#include "play/car/params/ParamControl.h"

void TurnParam::InitAction(Vec3 fromEuler, float yAngle, float speedPercent, int amount) {
    const CarSetting& setting = *ctlParam.setting;
    // By the default times, half speed gives 0.3 seconds, and 0.45 for an `amount` of 2.
    const float seconds = engine::Lerp(setting.turnDurationMax, setting.turnDurationMin, speedPercent);
    active = true;
    swing.Start(engine::Up, fromEuler.y, yAngle, amount == 2 ? seconds * 1.5f : seconds);
}

void TurnParam::ApplyRotation(Object& car) {
    if (!active) return;
    active = swing.Advance(Game.deltaTime());
    car.SetEuler(engine::WithY(car.euler(), engine::ToEuler(swing.rotationApply).y));
}
