// Holds the place of the lobby and of the result panels, which do not exist yet, so that one run leads to the next.
// Nothing calls this: it goes with its folder, its two names in play/Room.cpp, templates/Scenes/InterimLobby.yaml, and
// the lines of VQSettings.yaml and templates/Game/AdventureScene.yaml that say "Interim".
#pragma once

#include "scenes/BaseScene.h"
#include "server/requests/ChapterInfoRequest.h"

/// Starts a stage at once: the same again, the next, or else the first that the player has not cleared.
class InterimLobby : public BaseScene {
public:
    void OnCreated() override;
    void InitScene() override;

private:
    void StartStage();
    void OnStarted(const Dict& reply);

    ChapterInfoRequest lobbyRequest_;
};
