/*
 * Selects the adventure stages from all routes, and drives one fixed stage with the caller's
 * function in place of the plain frame.
 */
#include "BusiestStage.h"

#include "driver/shortcut/Shortcut.h"
#include "play/Game.h"

std::vector<int> AdventureStages() {
    std::vector<int> stages = Route::Ids();
    std::erase_if(stages, [](int id) { return Shortcut::KindOf(id) != StageKind::adventure; });
    return stages;
}

Route BusiestStage() {
    // Fixed by hand, so it has to follow when the maps change.
    constexpr int Busiest = 10;  // as `benchmark world` finds, which drives them all
    return Route::Load(Busiest);
}

void DriveBusiestStage(const std::function<void()>& runFrame) {
    Ride ride(BusiestStage(), Drivers::Exact);
    const Outcome outcome = ride.Drive(Drivers::Exact, 1, [&] { Game.isReady() ? runFrame() : engine::RunFrame(); });
    // Figures from a run cut short would not be comparable.
    if (!outcome.isCleared()) throw std::runtime_error("the driver has not cleared the stage");
}
