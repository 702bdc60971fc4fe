#include "play/controls/BtnJump.h"

#include "play/Game.h"
#include "play/car/CarActor.h"
#include "play/car/params/ParamControl.h"
#include "play/stage/EffectEnvironment.h"
#include "track/signs/SignPause.h"

void BtnJump::Reset() {
    Game.lastTriggeredSign = {};
    pressedKey = false;
}

void BtnJump::FireAction(bool isDown) {
    // A release always counts: one that was lost in a pause or a spin would cost the player the next tap.
    if (!isDown) pressedKey = false;
    if (!isDown || pressedKey || !isCarInHand() || ctlCar->ctlParam->effect->hasTween) return;

    pressedKey = true;
    // Wherever the car is: one that was caught as it rose hangs above the zone.
    if (SignPause::Holding()) return DoPressSign();
    if (!Game.triggeredSign || Game.triggeredSign == Game.lastTriggeredSign) return DoJump();
    Game.lastTriggeredSign = Game.triggeredSign;
    DoPressSign();
}

void BtnJump::DoPressSign() {
    Game.lastTriggeredSign->OnSignAction(*ctlCar);
}

void BtnJump::DoJump() {
    const ParamControl& car = *ctlCar->ctlParam;
    car.jump->CheckPhase(ctlCar->isGrounded());  // or right after a landing the tap would count as one in the air
    if (!pressedKey || !ctlCar->jumpAvailable() || car.teleport->active) return;
    car.jump->active() || car.jump->count > 0 ? ctlCar->JumpMulti() : ctlCar->JumpSingle();
}
