// The mode of an ordinary adventure stage, which ends at its end sign.
#pragma once

#include "play/modes/GameModeAdventure.h"

class GameModeStage : public GameModeAdventure {
public:
    void OnCreated() override;

private:
    void InitControls() override;
    void UpdateGame() override;
    void OnEvent_GameEnd(const EGameEvent& e) override;
    void OnClear() override;
    Routine StartClearGFX();
};
