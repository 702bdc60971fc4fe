/*
 * Registers the four component types of the game's sound with the engine, the two banks in one
 * call first.
 */
#include "Rooms.h"
#include "scenes/sound/AniSoundEventListener.h"
#include "scenes/sound/InGameSfxRepositoryBase.h"
#include "scenes/sound/ParticleSoundEmittor.h"
#include "scenes/sound/PlimboSfxRepository.h"

void Rooms::Sound() {
    engine::RegisterComponents<InGameSfxRepositoryBase, PlimboSfxRepository>();
    engine::RegisterComponents<AniSoundEventListener, ParticleSoundEmittor>();
}
