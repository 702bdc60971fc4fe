// How the adventure's modes report a run, from `Game.result` and the stage in `G.LOBBY_ADV`. Both requests show the
// small loading overlay while they wait.
#pragma once

#include "Common.h"
#include "model/CheckedPtr.h"

namespace RequestAdventureClear {

/// First notes in `G` what the clear opens. A refusal leads to the lobby.
void Request();

// By the player's progress before the clear.
bool IsNewStageOpen();
bool IsNewAdvChapterOpen();
bool IsFinalStageCleardFirst();

/// The last reply; none while one is awaited.
inline CheckedPtr<Dict> response;

}  // namespace RequestAdventureClear

namespace RequestAdventureFail {

/// A refusal gives false, false, 0 and no reply.
using OnEnd = Delegate<void(bool success, bool retry, int coin, CheckedPtr<Dict> reply)>;

void RequestInfo(OnEnd onEnd);

}  // namespace RequestAdventureFail
