// What everybody does who has asked the server to start a run.
#pragma once

#include "Common.h"

// Each takes the reply into its mode's lobby record and `Game`, and asks for the loading scene.

/// An adventure stage, the selected one. It also notes what the result will be compared with.
void StartStageFrom(const Dict& reply);
/// The next stage of the current crazy chapter.
void StartCrazyFrom(const Dict& reply);
/// A race of the league or the tournament.
void StartRaceFrom(const Dict& reply);
