// The present for a stage's first clear, as a step of the lobby's start-up: its box opens on the map, and a panel shows
// what was in it. Without a present both go straight on.
#pragma once

#include "Common.h"

class SceneLobby;

namespace ClearRewardSteps {

/// Then the next box falls, and the player may be asked for a review.
void Show(Ref<SceneLobby> lobby, Action next);
/// Then the next chapter's map is built behind the panel.
void ShowBeforeNextChapter(Ref<SceneLobby> lobby, Action next);

}  // namespace ClearRewardSteps
