#include "Opener.h"
#include "Player.h"
#include "driver/shortcut/Account.h"
#include "driver/shortcut/Shortcut.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

namespace WayOpeners {

// The words may say how many stages are cleared at least, and then "coached".
const Opener enterLobby("enterLobby", [](const std::string& words) {
    Account account{.isCoached = words.ends_with("coached")};
    if (!words.empty()) account.cleared = std::stoi(words);
    Shortcut::Establish(account);
    Player::Take("tap btnStart");
    Shortcut::AwaitLobby();
});

const Opener stage("stage", [](const std::string& number) { Shortcut::Enter({.stage = std::stoi(number)}); });

// Into stage 1, where the title sends only a new player.
const Opener setOff("setOff", [](const std::string&) {
    if (GSApi::local().GetLastClearedStage() == 0) return Player::Take("tap btnStart");
    Player::Take("do enterLobby");
    Player::Take("do stage 1");
});

}  // namespace WayOpeners
