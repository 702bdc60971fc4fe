/*
 * Starts a race against recorded ghosts and brings it past the countdown. RaceEntry packs the
 * setup into a reply handler for StageRun: it starts the race, adjusts the mode or the rival for
 * the kind, and puts the map under the current stage's id. The constructor then waits for the
 * loading panel, passes it with a jump and waits for GAME_START.
 */
#include "races/RaceRun.h"

#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "play/Game.h"
#include "ui/PopupControl.h"

namespace {

constexpr char StandingStill[] = "0|1|1|x|0@1|9.8|0.91|6|2.3|1.5|1,1,1,1,1|3|5|0.25,0,0|1.78|2|1,1,1,1||0@";

StageEntry RaceEntry(const SmallMap& map, std::vector<Recording> ghosts, RaceRun::Kind kind) {
    if (ghosts.empty()) ghosts.emplace_back() = {StandingStill, 60};
    return {.onReply = [map = map.Text(), ghosts, kind] {
        using enum RaceRun::Kind;
        Shortcut::StartRace(ghosts, kind == league || kind == replay);
        if (kind == replay) Game.gameMode = TYPE_GAME_MODE::raceReplay;
        if (kind == challenge) {
            DRaceStage& race = *G.LOBBY_RAC->stage;
            race.type = TYPE_PVP::challenge;
            race.ghostUsers.at(0)->ghostData.clear();
        }
        PutContent(fmt::format("stage/{}", Game.map->id), map);
    }};
}

}  // namespace

RaceRun::RaceRun(const SmallMap& map, std::vector<Recording> ghosts, int frameRate, Kind kind)
    : StageRun(map, RaceEntry(map, std::move(ghosts), kind), PlimboEventType::None) {
    // Coarse steps serve for the loading. The frame rate applies from GAME_START on, so 60 gives
    // steps of 1/60 s.
    SetStep(0.1);
    const auto waits = [] {
        const Ref<BasePanel> top = PopupControl::GetTopPopup();
        return top && top->isTweenCompleted() && !PopupControl::IsBlockOpened();
    };
    if (!Until(waits, 30)) throw std::runtime_error("the race has no loading panel");
    RunSeconds(1);
    Shortcut::PressJump();
    if (!Until(PlimboEventType::GAME_START, 30)) throw std::runtime_error("the race has not begun");
    SetStep(1.0 / frameRate);
}

Recording LastRecording() {
    return {Game.result->ghost, Game.result->time};
}
