/*
 * Registers the yard's components with the engine; a new one has to join this list before a
 * template can name it.
 */
#include "Rooms.h"
#include "yard/SceneYard.h"
#include "yard/YardCamera.h"
#include "yard/YardCoin.h"
#include "yard/YardControls.h"
#include "yard/YardHud.h"
#include "yard/YardMenu.h"
#include "yard/YardPilot.h"
#include "yard/YardSettings.h"

void Rooms::Yard() {
    engine::RegisterComponents<SceneYard, YardCamera, YardCar, YardCoin, YardControls, YardHud, YardMenu, YardPanel,
                               YardPilot, YardRace, YardSettings>();
}
