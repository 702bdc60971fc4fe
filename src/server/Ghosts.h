// Where the ghosts of races come from and go to: the race database, its newer editions on the host, and the service
// that collects the players' own runs.
#pragma once

#include "server/rules/Outgoing.h"
#include "server/rules/races/GhostRules.h"

namespace Ghosts {

/// Fetches a newer database if there is one, then calls `startGame`: at once when there is nothing to ask, and in any
/// case whether or not the host has answered.
void EnsureRaceData(Action startGame);
// Its two steps: asking for the newest name, and downloading what has that name.
void CheckRaceDataVersion(Action startGame);
void CheckRaceData(Action startGame);

/// The `GhostSource`. Rows that the client could not read are left out, so that no race loses an opponent on the way.
/// A damaged database has no ghosts, and is given up so that the next start gets a sound one. Both are logged.
std::vector<ghosts> OfStage(int stageId);

/// In the background, once; a failure is only logged. Nothing is sent when no address is set.
void UploadGhost(const RecordedRun& run, const std::string& nick);

}  // namespace Ghosts
