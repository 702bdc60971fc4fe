/*
 * Prepares the crazy mode's runs: the ready panel, the number of retries, the lesson and giving
 * up. Progress and retries are edited in the local server's player data, and the lobby record is
 * then refreshed from a server reply.
 */
#include "Opener.h"
#include "Player.h"
#include "driver/shortcut/Account.h"
#include "flow/tutorial/TG.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DCrazyLobby.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

namespace CrazyRunOpeners {

using Words = const std::string&;

/// The ready panel of the first chapter, with so many stages cleared.
const Opener ready("crazyReady", [](Words cleared) {
    GSApi::local().Edit([&](PlayerData& player) { player.uCraStageData.GetResult(1).step = std::stoi(cleared); });
    DRequestParam rp;
    rp.Add("crazy", 1);
    // Asked for after the edit, so that the reply carries the new step into G.LOBBY_CRA before the
    // panel opens.
    GSApi::impl().GetCrazyLobby(rp, [](const Dict& reply) { G.LOBBY_CRA->UpdateByJson(reply["cra"].AsDict()); }, {});
    PanelGameReadyControl::OpenCrazy();
});

const Opener giveUp("giveUp", [](Words) { G.DispatchEvent(EventCreator::ClickExitInGame()); });

const Opener retries("crazyRetries", [](Words count) {
    GSApi::local().Edit([&](PlayerData& player) { player.uAccountData.itemRetryCrazy.cnt = std::stoi(count); });
});

const Opener lesson("crazyStartLesson", [](Words) {
    Shortcut::Establish({.cleared = TG::openCrazy});
    Player::Take("tap btnStart");
    Shortcut::AwaitLobby();
    // The lessons are forgotten only once the lobby is there, and before crazyReady opens the
    // panel that is to teach.
    UserStorage::Game::tutorial.Set({});
    Player::Take("do crazyReady 0");
});

}  // namespace CrazyRunOpeners
