// The mode of a chapter's last stage. The boss makes its entrance before the countdown, the run ends with its health,
// and the cheer waits for the finale that `BossClearActor` plays beside this component.
#pragma once

#include "play/modes/GameModeAdventure.h"

class BossClearActor;

class GameModeStage10 : public GameModeAdventure {
public:
    void OnCreated() override;
    void InitScene() override;

    Ref<BossClearActor> clearActor;
    int clearTime = 0;  // seconds, when the last attack began
    bool startFinishAttackToBoss = false;
    bool isClearActOver = false;
    bool passResumeProc = false;  // back from the background, the run goes on without the pause panel

private:
    void InitControls() override;
    void InitGame() override;
    Routine WaitBossReady();
    void UpdateGame() override;
    void ProcCheckServiceStatus_Complete() override;

    void OnStartFinishAttackToBoss(const EGameEvent& e);
    void OnEvent_GameEnd(const EGameEvent& e) override;
    void OnClear() override;
    void OnEndBossClearAct(const EGameEvent& e);
    Routine StartClearGFX();
    void OpenFailPanel(bool retry, int coin, CheckedPtr<Dict> reply) override;
};
