// The state of the run. So far only what every scene sets when it begins.
#pragma once

namespace Game {

// These two are the engine's play clocks. Setting either posts its event, also when nothing changes.
float timeScale();
void SetTimeScale(float scale);
bool isPaused();
void SetPaused(bool paused);

inline bool becamePaused = false;  // the program went to the background, and the pause panel is still due
inline bool isReady = false;       // so far it does not hold the game clock

/// Puts the two above back, for the next session.
void Reset();

}  // namespace Game
