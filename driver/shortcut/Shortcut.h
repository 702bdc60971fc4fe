// The way from nothing into a stage of the real game, round the title and the lobby; and the player's three keys.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

enum class StageKind { adventure, crazy, race };

struct Recording {
    std::string ghost;  // as `GhostRecorder` writes it
    float seconds = 0;
};

struct StageEntry {
    int stage = 1;  // of any kind: the id of its map
    int car = 1;
    int pet = 1;
    std::string boost = "000";  // a "1" for each of the three boosters
    /// The account has cleared the stages before this one. With `isReplay` this one too, so that the coach stays away.
    bool isReplay = true;
    /// Whom the player meets in a race. Without a list, whomever the server chooses from the packaged ones.
    std::optional<std::vector<Recording>> rivals;
    /// Runs once the start reply is in `Game`, and may change what it said.
    std::function<void()> onReply;
};

namespace Shortcut {

/// Starts the game as the program does and signs in. The back ends are chosen before it.
void SignIn();
StageKind KindOf(int stage);
/// Asks the server for the stage, and for its loading scene. Throws when it is refused.
void Enter(const StageEntry& entry);
/// Until the countdown: a race shows its racers for as long as nobody taps.
void RunFrameOfLoading();

// Press and release, through the keyboard: the game hears of it at the top of the next frame.
void PressJump();
void PressFever();
void PressBack();

}  // namespace Shortcut
