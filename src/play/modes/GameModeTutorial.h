// A practice run on the first stage, which counts for nothing: it asks for its own start, drives a fixed car, reports
// no result, and ends in a cheer and the title however it went. No scene of the game hosts it; a new player's first run
// is an ordinary stage.
#pragma once

#include "play/modes/GameModeBase.h"

struct DAdventureStage;

class GameModeTutorial : public GameModeBase {
public:
    void OnCreated() override;
    void InitScene() override;

    CheckedPtr<DCar> tutorialCar;
    CheckedPtr<DAdventureStage> stage;

private:
    void InitScene_Complete(const Dict& reply);
    void InitScene_Error(TYPE_ERROR_MSG error);
    void InitControls() override;
    bool StartGame() override;

    void OnEvent_GameEnd(const EGameEvent& e);
    void OnDead() override;
    void OnClick_RetryInPausePanel(const EUIEvent&) override { OnClear(); }
    void OnClick_ExitInGame(const EUIEvent&) override { OnClear(); }
    void OnClear() override;
    Routine StartClearGFX();
};
