/*
 * Holds a car's energy points and, for the player's car alone, copies them to the run and sends
 * the events for one heart left and for none.
 */
#include "play/car/params/EnergyParam.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "play/car/CarControl.h"
#include "play/car/looks/CarBodyAnimation.h"
#include "play/car/params/ParamControl.h"

EnergyParam::EnergyParam(ParamControl& ctlParam) : ctlParam(ctlParam) {
    Reset(std::min(ENERGY_LIMIT, ctlParam.setting->energyMax));
}

int EnergyParam::Incr(int point) {
    const int before = remains;
    // At 17 of 18 a gain of 3 ends at 18 and returns 1; a loss stops at 0.
    const int after = std::max(std::min(before + point, ctlParam.setting->energyMax), 0);
    if (before == 0 && after > 0 && ctlParam.isActor) {  // it has been crying
        ctlParam.ctlCar->bodyAnim->Unlock();
        ctlParam.ctlCar->bodyAnim->PlayBaseAnim();
    }
    Reset(after);
    return after - before;
}

void EnergyParam::Reset(int points) {
    remains = points;
    UpdatePercent();
}

void EnergyParam::UpdatePercent() const {
    if (!ctlParam.isActor) return;
    Game.carEnergy = remains;
    Game.carEnergyPercent = percent();
    // Both events go out on each call at these values, even if the energy has not changed.
    if (remains == HEART_ONE) G.DispatchEvent(EventCreator::EnergyOneRemain());
    if (remains == 0) G.DispatchEvent(EventCreator::EnergyEmpty());
}

float EnergyParam::percent() const {
    return engine::Clamp01(static_cast<float>(remains) / ENERGY_LIMIT_FLOAT);
}
