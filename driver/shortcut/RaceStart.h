// The way into a race against recordings of one's own choice.
#pragma once

#include "Common.h"
#include "driver/shortcut/Shortcut.h"

namespace Shortcut {

/// Makes these the only recordings of every track, and asks the server for a race of the league (or the tournament).
/// Throws when it is refused.
Dict AskForRace(const std::vector<Recording>& ghosts, bool isLeague = true);
/// The same, and asks for its loading scene. With `StageEntry::onReply` the race takes the place of that stage.
void StartRace(const std::vector<Recording>& ghosts, bool isLeague = true);
/// A league race on this track: see `StageEntry::rivals`.
void StartRaceOn(int track, const std::optional<std::vector<Recording>>& rivals, const std::string& boost);

}  // namespace Shortcut
