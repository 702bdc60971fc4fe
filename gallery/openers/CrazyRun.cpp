#include "Opener.h"
#include "Player.h"
#include "driver/shortcut/Account.h"
#include "flow/tutorial/TG.h"
#include "model/DRequestParam.h"
#include "model/events/EventCreator.h"
#include "model/records/DCrazyLobby.h"
#include "panels/modes/ready/PanelGameReadyControl.h"
#include "play/StageStart.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

namespace CrazyRunOpeners {

using Words = const std::string&;

DRequestParam FirstChapterAfter(int cleared) {
    GSApi::local().Edit([&](PlayerData& player) { player.uCraStageData.GetResult(1).step = cleared; });
    DRequestParam rp;
    rp.Add("crazy", 1);
    return rp;
}

/// The ready panel, with so many stages cleared.
const Opener ready("crazyReady", [](Words cleared) {
    GSApi::impl().GetCrazyLobby(FirstChapterAfter(std::stoi(cleared)),
                                [](const Dict& reply) { G.LOBBY_CRA->UpdateByJson(reply["cra"].AsDict()); }, {});
    PanelGameReadyControl::OpenCrazy();
});

/// Sets off to that stage.
const Opener stage("crazyStage", [](Words number) {
    DRequestParam rp = FirstChapterAfter(std::stoi(number) - 1);
    rp.Add("boost", "000");
    GSApi::impl().StartCrazyMode(rp, StartCrazyFrom, {});
});

const Opener giveUp("giveUp", [](Words) { G.DispatchEvent(EventCreator::ClickExitInGame()); });

const Opener retries("crazyRetries", [](Words count) {
    GSApi::local().Edit([&](PlayerData& player) { player.uAccountData.itemRetryCrazy.cnt = std::stoi(count); });
});

const Opener lesson("crazyStartLesson", [](Words) {
    Shortcut::Establish({.cleared = TG::openCrazy});
    Player::Take("tap btnStart");
    Shortcut::AwaitLobby();
    UserStorage::Game::tutorial.Set({});
    Player::Take("do crazyReady 0");
});

}  // namespace CrazyRunOpeners
