#include "Rooms.h"
#include "scenes/effects/AutoRecycleAfterSecond.h"
#include "scenes/effects/ItemOptimization.h"
#include "scenes/effects/ParticleBurstControl.h"
#include "scenes/effects/ParticleEndChecker.h"
#include "scenes/effects/ParticleTimer.h"

void Rooms::Effects() {
    engine::RegisterComponents<AutoRecycleAfterSecond, ItemOptimization>();
    engine::RegisterComponents<ParticleTimer, ParticleEndChecker, ParticleBurstControl, VacuumParticles>();
}
