// The mode in which a race that has been run is watched: every car is a ghost. It ends when all of them have finished.
// No player comes here, since the server on the device keeps no races to show.
#pragma once

#include "play/modes/GameModeBase.h"

class GhostManager;

class GameModeRaceReplay : public GameModeBase {
public:
    void OnCreated() override;
    void InitScene() override;
    std::vector<std::string> GetUnitBundles() const override;

private:
    void InitControls() override;
    void InitHud() override;
    void InitControls_OpenLoading();

    bool StartGame() override;
    bool CanUpdatingStatus() override;
    void Tick() override;

    void OnEvent_GameOver(const EGameEvent& e) override;
    void OnClick_ExitInGame(const EUIEvent&) override { EndReplay(); }
    void EndReplay();

    Ref<GhostManager> mgrGhost;
};
