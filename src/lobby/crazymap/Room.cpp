/*
 * Registers the crazy map's component types with the engine, among them the car that walks it.
 */
#include "Rooms.h"
#include "lobby/crazymap/acts/CharacterOnCrazyMap.h"
#include "lobby/crazymap/acts/CrazyUnlockActor.h"
#include "lobby/crazymap/map/CrazyMapBlockMover.h"

void Rooms::CrazyMap() {
    engine::RegisterComponents<CharacterOnCrazyMap, CrazyMapBlockMover, CrazyMapBlock, CrazyUnlockActor>();
}
