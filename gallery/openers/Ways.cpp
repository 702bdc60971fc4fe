#include "Opener.h"
#include "Player.h"
#include "driver/shortcut/Account.h"

namespace WayOpeners {

// The words may say how many stages are cleared at least, and then "coached".
const Opener enterLobby("enterLobby", [](const std::string& words) {
    Account account{.isCoached = words.ends_with("coached")};
    if (!words.empty()) account.cleared = std::stoi(words);
    Shortcut::Establish(account);
    Player::Take("tap btnStart");
    Shortcut::AwaitLobby();
});

}  // namespace WayOpeners
