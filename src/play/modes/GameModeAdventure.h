// What the adventure's stages share, with a boss or without: the mission, the stars, and the report of either outcome.
#pragma once

#include "play/modes/GameModeScored.h"

class GameModeAdventure : public GameModeScored {
public:
    void InitScene() override;

protected:
    void InitControls() override;
    void TrackTime(int seconds);

    void OnEvent_GameEnd(const EGameEvent& e) override = 0;
    /// The goal has been reached after so many seconds.
    void Finish(int seconds);
    void ReportClear(float seconds);
    /// As soon as the report has its reply.
    Routine OpenClearPanel();

    void ReportFailure() override;
    virtual void OpenFailPanel(bool retry, int coin, CheckedPtr<Dict> reply);
    void FillResult(float seconds) override;
    bool IsResultPanel(TYPE_POPUP type) const override;
};
