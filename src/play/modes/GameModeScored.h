// What the modes share whose runs are reported: the adventure, the crazy mode and the races. The player's own car
// collects points and coins, and the run ends once, in `Game.result`.
#pragma once

#include "play/modes/GameModeBase.h"

class GameModeScored : public GameModeBase {
public:
    /// Listens for what can end a run. A mode goes on with `InitGameScene`.
    void InitScene() override;

protected:
    /// For the analytics: the key, which the lobby has taken, and the boosters that come along.
    static void TrackStart(const std::string& key, const std::string& where);
    static void TrackBoosters(const std::string& where);

    /// Up to the car; a mode goes on with its HUD and `InitCarControls`.
    void InitControls() override;
    void InitCarControls();
    /// The card that closes by itself.
    void OpenLoadingCard(TYPE_POPUP panel);
    bool StartGame() override { return StartCarAndTrack(); }

    /// The last lap has ended.
    virtual void OnEvent_GameEnd(const EGameEvent&) { Finish(); }
    /// A clear, if any energy is left.
    void Finish();
    /// An end has come already, or is certain to.
    bool isOver() const { return isEnded || isActorDead(); }
    /// Ends the run in a clear: the car cheers, and the result is filled.
    void EndInClear(float seconds);
    void OnDead() override;
    /// The result of a failed run is there to be sent.
    virtual void ReportFailure() = 0;
    void OnClick_RetryInPausePanel(const EUIEvent&) override { OnDead(); }
    void OnClick_ExitInGame(const EUIEvent&) override { OnDead(); }
    /// It also drops the ghost's recording.
    virtual void FillResult(float seconds);

    /// Of this mode, and as large as the screen: what it covers can go.
    virtual bool IsResultPanel(TYPE_POPUP type) const = 0;
    virtual void DestroyPlay();

private:
    void OnEndOpeningWholePopup(const EUIEvent& e);
};
