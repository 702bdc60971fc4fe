// The only way in which the game changes scenes. Which scene is which stands in settings/VQSettings.yaml. A change
// happens at the end of the frame; those into the lobby and to `ChangeToGameLoading` bring up the loading screen, which
// the new scene closes.
#pragma once

#include "model/enums/Play.h"
#include "model/enums/Screens.h"

namespace SceneChanger {

void ChangeToSplash();
void ChangeToIntro();
void ChangeToTitle();
inline void ChangeToTitleOrIntro() {
    ChangeToTitle();
}
void ChangeToCutscene();
void ChangeToTutorial();

// These leave notes in `G` that tell the lobby what to do first.
void ChangeIntoLobbyFromTitle();
void ChangeIntoLobby(LobbySceneType lobbyBeginType);
/// Back to the ready panel of `Game.gameMode`, whatever the argument says.
void ChangeIntoLobbyAndOpenReady(TYPE_GAME_MODE);
void ChangeToNextChapter();

/// Loads the map of `Game`, and goes on with one of the four below.
void ChangeToGameLoading();
void ChangeToStageGame();
void ChangeToCrazyGame();
void ChangeToPvpGame();
void ChangeToPvpReplayGame();

}  // namespace SceneChanger
