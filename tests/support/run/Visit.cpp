/*
 * Takes the game from launch to the title or the lobby, on a data folder inside the scratch
 * folder. The usual constructor empties that folder and sets up an account; Restart keeps the
 * files, and has to prepare the device again in the new session before the title opens.
 */
#include "support/run/Visit.h"

#include "Boot.h"
#include "constants/Constants.h"
#include "server/rules/RewardNote.h"
#include "services/ads/AdControl.h"

namespace {

std::filesystem::path DataFolder() {
    return ScratchFolder() / "data";
}

}  // namespace

Visit::Visit(const Account& account, StopAt stop) {
    std::filesystem::remove_all(DataFolder());
    PrepareDevice(DataFolder());
    OpenTitle();
    Shortcut::Establish(account);
    if (stop == StopAt::lobby) EnterLobby();
}

Visit::Visit(FirstTime) {
    PrepareDevice(DataFolder());
    Launch();
    Until("opened agreement");
}

void Visit::Restart(double hoursLater, StopAt stop) {
    // Read before the session ends, then given to the next device with the hours added as seconds.
    const double now = utc() + hoursLater * 3600;
    RestartSession();
    PrepareDevice(DataFolder(), now);
    OpenTitle();
    if (stop == StopAt::lobby) EnterLobby();
}

void Visit::OpenTitle() {
    Launch("Title");
    Zelkin::AdControl::Init(Constants::AD_OPTIONS(), false, true, false, {});  // as the splash would
    Until("opened login");
}

void Visit::EnterLobby() {
    Tap("btnStart");
    Shortcut::AwaitLobby();
    Forget();
}

void Visit::GoHome() {
    Tap("BtnHome");
    Until("part Home");
    RunSeconds(1);
}

std::vector<std::string> Visit::Complaints() {
    std::vector<std::string> lines = TakeComplaints();
    std::erase_if(lines, IsRewardNote);
    return lines;
}
