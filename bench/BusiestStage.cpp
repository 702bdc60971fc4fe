/*
 * Picks the stage whose packaged data has the most bytes and drives it with the Exact driver,
 * giving the caller only those frames in which the game is ready.
 */
#include "BusiestStage.h"

#include "engine/assets/Package.h"
#include "play/Game.h"

Route BusiestStage() {
    const auto bytes = [](int id) { return engine::Package::Read(fmt::format("stage/{}", id))->size(); };
    return Route::Load(std::ranges::max(Route::Ids(), {}, bytes));
}

void DriveBusiestStage(const std::function<void()>& runFrame) {
    Ride ride(BusiestStage(), Drivers::Exact);
    const Outcome outcome = ride.Drive(Drivers::Exact, 1, [&] { Game.isReady() ? runFrame() : engine::RunFrame(); });
    // Figures from a run that broke off would cover only part of the stage.
    if (!outcome.isCleared()) throw std::runtime_error("the driver has not cleared the stage");
}
