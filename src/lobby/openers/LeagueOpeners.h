// The steps of the lobby's start-up that tell of the league's change of week, to a player who may race. `onComplete`
// runs once: when the player is done with the panel, or at once when nothing is due.
// Here are LobbyLeagueRewardOpener and LobbyLeagueRestartOpener.
#pragma once

#include "Common.h"
#include "engine/object/Component.h"

/// What the last week has earned.
class LobbyLeagueRewardOpener : public Component {
public:
    void Open(Action onComplete);
};

/// That a new week has begun, with a way straight to the races.
class LobbyLeagueRestartOpener : public Component {
public:
    void Open(Action onComplete);

    // The panel's two answers.
    void OnClick_PlayRace();
    void OnClick_Close() { End(); }

    bool goesRacing = false;  // the player has taken that way

private:
    void End() { std::exchange(onComplete_, {})(); }

    Action onComplete_;
};
