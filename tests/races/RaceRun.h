// A race on a map of the test's own, from the start reply of the real server to the end. The player passes the loading
// panel as a person would.
#pragma once

#include "driver/shortcut/RaceStart.h"
#include "play/ghosts/CarGhost.h"
#include "play/ghosts/GhostManager.h"
#include "play/modes/GameModeBase.h"
#include "support/run/StageRun.h"

class RaceRun : public StageRun {
public:
    enum class Kind {
        league,
        tournament,
        challenge,  // whose rival has yet to drive
        replay,
    };

    /// The countdown is over when this returns. Without ghosts the server would refuse, so one that stands still comes.
    RaceRun(const SmallMap& map, std::vector<Recording> ghosts, int frameRate = 60, Kind kind = Kind::league);

    GhostManager& manager() const { return *mode().object().Get<GhostManager>(); }
    CarGhost& ghost(size_t index = 0) const { return *manager().ghosts.at(index); }
};

/// What a run that has just been cleared leaves for others.
Recording LastRecording();
