#include "play/stage/LapManager.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "play/car/CarActor.h"
#include "play/modes/GameModeBase.h"

LapManager::LapManager(Ref<GameModeBase> ctlGame) : ctlGame(ctlGame) {
    G.ED->AddEventListener(PlimboEventType::LAP_END, this, &LapManager::OnEvent_LapEnd);
}

void LapManager::Init(int lapCount) {
    lapTotal = lapCount;
    lapCurrent = 0;
    passedTime = 0;
}

void LapManager::OnEvent_LapEnd(const EGameEvent&) {
    ++lapCurrent;
    if (hasNextLap()) return;
    CarActor& car = *ctlGame->ctlCar;
    car.isFinish = true;
    car.lapTime = passedTime;
    G.DispatchEvent(EventCreator::GameEndEvent(car.pos(), false));
}
