// What the adventure's stages share, with a boss or without: the mission, the stars, and the report of either outcome.
#pragma once

#include "play/modes/GameModeBase.h"

class GameModeAdventure : public GameModeBase {
public:
    void InitScene() override;

protected:
    /// Up to the car; a mode goes on with its HUD and `InitCarControls`.
    void InitControls() override;
    void InitCarControls();
    void InitControls_OpenLoading(TYPE_POPUP panel);
    bool StartGame() override { return StartCarAndTrack(); }
    void TrackTime(int seconds);

    virtual void OnEvent_GameEnd(const EGameEvent& e) = 0;
    /// The goal has been reached after so many seconds: a clear, if any energy is left.
    void Finish(int seconds);
    /// Fills the result and sends it.
    void ReportClear(float seconds);
    /// As soon as the report has its reply.
    Routine OpenClearPanel();

    void OnDead() override;
    void OnClick_RetryInPausePanel(const EUIEvent&) override { OnDead(); }
    void OnClick_ExitInGame(const EUIEvent&) override { OnDead(); }
    virtual void OpenFailPanel(bool retry, int coin, CheckedPtr<Dict> reply);

private:
    void FillResult(float seconds);
    void OnEndOpeningWholePopup(const EUIEvent& e);
};
