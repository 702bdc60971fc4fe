#include "driver/shortcut/Shortcut.h"

#include "Boot.h"
#include "engine/input/Input.h"
#include "flow/login/GSLogin.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "play/Game.h"
#include "play/StageStart.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "server/rules/Plays.h"
#include "storage/sql/SQLiteManager.h"

namespace Shortcut {
namespace {

constexpr int LastOfTheAdventure = 200;

// The server on the device answers inside the call.
Dict Ask(auto operation) {
    std::optional<Dict> answer;
    operation([&answer](const Dict& reply) { answer = reply; }, [](TYPE_ERROR_MSG) {});
    if (!answer) throw std::runtime_error("the server has refused");
    return *answer;
}

void FitOut(const StageEntry& entry) {
    GSApiLocal& server = GSApi::local();
    DRequestParam units;
    units.Add("nc", entry.car);
    units.Add("np", entry.pet);
    server.Test_UnlockCar(entry.car);
    server.Test_UnlockPet(entry.pet);
    Ask([&](auto... answers) { server.ChangeCharacter(units, answers...); });
    if (entry.boost != "000") server.Test_IncrItem();
    server.Test_UnlockStages(entry.isReplay ? entry.stage : entry.stage - 1);
}

void Press(engine::Key key) {
    using enum engine::InputEvent::Kind;
    engine::Input::Post({keyDown, key});
    engine::Input::Post({keyUp, key});
}

}  // namespace

void SignIn() {
    Launch();
    EventCreator::Init();
    G.MakeSharedRecords();
    SQLiteManager::instance().Connect("zelkin");
    GSLogin::impl().Login(nullptr, [](GSLogin::LoginStatus, bool) {});
    if (!GSLogin::impl().isLoggedIn()) throw std::runtime_error("the login has failed");
}

void Enter(const StageEntry& wanted) {
    StageEntry entry = wanted;
    const bool isOfTheAdventure = entry.stage <= LastOfTheAdventure;
    if (!isOfTheAdventure) entry.stage = 1;
    FitOut(entry);
    DRequestParam rp;
    rp.Add("stage", entry.stage);
    rp.Add("boost", entry.boost);
    const Dict reply = Ask([&](auto... answers) { GSApi::impl().StartAdventureMode(false, rp, answers...); });
    // A crazy stage or a race track is driven as if it were the first stage.
    if (!isOfTheAdventure) Dict(reply["stage"].AsDict()).Set("map", Plays::Map(wanted.stage));

    G.LOBBY_ADV->InitStage(entry.stage);
    StartStageFrom(reply);
    Game.isFirstPlay = !entry.isReplay;
    if (entry.onReply) entry.onReply();
}

void PressJump() {
    Press(engine::Key::space);
}

void PressFever() {
    Press(engine::Key::x);
}

void PressBack() {
    Press(engine::Key::escape);
}

}  // namespace Shortcut
