// The state of the run. So far only what every scene sets when it begins.
#pragma once

/// Every session begins with a fresh one, so a field needs nothing but its line here.
struct PlayState {
    // These two are the engine's play clocks. Setting either posts its event, also when nothing changes.
    float timeScale() const;
    void SetTimeScale(float scale);
    bool isPaused() const;
    void SetPaused(bool paused);

    bool becamePaused = false;  // the program went to the background, and the pause panel is still due
    bool isReady = false;       // so far it does not hold the game clock
};

inline constinit PlayState Game;
