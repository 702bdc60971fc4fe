// Preparing, starting and reporting a race: "2" is the tournament's duel, "5" the league's race of five.
// A start costs a race key, and is refused when there is nobody to race against.
#pragma once

#include "server/rules/LoadoutRules.h"
#include "server/rules/ServerRequest.h"
#include "server/rules/races/GhostRules.h"

#include <string_view>

namespace RaceRules {

/// As the client reports it.
struct FinishedRace {
    int stage = 0;
    int car = 0;
    int pet = 0;
    float seconds = 0;
    int coin = 0;
    int rank = 0;       // the place, from 1
    std::string ghost;  // the recording; without one the time is not kept either
};

Dict GetRaceStageMap(int stageId);

Dict PrepareRace2Mode(ServerRequest& request);
Reply StartRace2Mode(ServerRequest& request, const GhostSource& ghostsOf, std::string_view boost);
Reply ReportRace2ModeResult(ServerRequest& request, const FinishedRace& race);

Dict PrepareRace5Mode(ServerRequest& request);
Reply StartRace5Mode(ServerRequest& request, const GhostSource& ghostsOf, std::string_view boost,
                     std::optional<LoadoutRules::Units> directPlay = {});
Reply ReportRace5ModeResult(ServerRequest& request, const FinishedRace& race);

}  // namespace RaceRules
