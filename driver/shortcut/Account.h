// A player who has already come some way, and the way into that player's lobby.
#pragma once

#include <optional>

struct Account {
    int cleared = 3;  // stages: the home opens after 3, races after 15, crazy mode after 25
    // Without a number, what a new account has.
    std::optional<int> coins, gems, blackGems;
    bool hasAllUnits = false;
    bool hasItems = false;   // plenty of boosters, tickets and revives
    bool isCoached = false;  // otherwise every lesson of the lobby counts as seen
};

namespace Shortcut {

/// While the title waits for its tap: makes the account on the device such a one.
void Establish(const Account& account);
/// Gives the account on the device every car and every pet.
void UnlockAllUnits();

/// A panel is open, and nothing moves or blocks.
bool WaitsForThePlayer();
/// Runs frames until the lobby has finished its start-up, and leaves with Escape whatever greets the player on the way.
/// Throws when it does not get there.
void AwaitLobby();

}  // namespace Shortcut
