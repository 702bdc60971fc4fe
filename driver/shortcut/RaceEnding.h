// The end of a race that nobody has driven: its result panel, with the server's own replies to the start and the
// report.
#pragma once

#include "panels/modes/result/race/PanelGameResultRace.h"

struct RaceEnding {
    int place = 1;
    int tournamentStep = 0;  // 0 for a race of the league; the steps before it have been won
    bool hasFinished = true;
    int rivals = 4;  // a league race may find fewer
    /// Between the server's answer to the report and the panel.
    std::function<void(Dict& reply)> onReply;
};

namespace Shortcut {

/// Throws when the server refuses. The account needs a race key for each race.
Ref<PanelGameResultRace> EndRace(const RaceEnding& race);

}  // namespace Shortcut
