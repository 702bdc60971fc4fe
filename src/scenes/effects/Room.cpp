/*
 * Registers the effect and in-game text components with the engine. Each list names the types
 * themselves, so a new entry needs its header included above; VacuumParticles comes in through
 * ParticleBurstControl.h.
 */
#include "Rooms.h"
#include "scenes/effects/AutoRecycleAfterSecond.h"
#include "scenes/effects/GameFX.h"
#include "scenes/effects/ItemOptimization.h"
#include "scenes/effects/ParticleBurstControl.h"
#include "scenes/effects/ParticleEndChecker.h"
#include "scenes/effects/ParticleTimer.h"
#include "ui/ingame/texts/FloatingTexts.h"
#include "ui/ingame/texts/ItemEffectAlerts.h"

void Rooms::Effects() {
    engine::RegisterComponents<GameFX, AutoRecycleAfterSecond, ItemOptimization>();
    engine::RegisterComponents<ItemComboScore, ItemComboMessage, ItemBatteryLoss, ItemEffectAlerts, AlertInGame>();
    engine::RegisterComponents<ParticleTimer, ParticleEndChecker, ParticleBurstControl, VacuumParticles>();
}
