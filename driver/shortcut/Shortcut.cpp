/*
 * Starts the game, signs in and opens a stage without the title or the lobby. `SignIn` comes
 * first, as `Enter` works on the signed-in account. `Enter` then fits out the account, asks the
 * server for the start in the way of the stage's kind, and hands the reply to the game. Key
 * presses are posted as input, so a frame has to run before they count.
 */
#include "driver/shortcut/Shortcut.h"

#include "Boot.h"
#include "driver/shortcut/Account.h"
#include "driver/shortcut/Ask.h"
#include "driver/shortcut/RaceStart.h"
#include "engine/Frame.h"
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
#include "storage/sql/SQLiteManager.h"

namespace Shortcut {
namespace {

constexpr int StagesThatOpenEveryMode = 25;
constexpr int FirstCrazyMap = 20000, FirstRaceTrack = 30000;

void FitOut(const StageEntry& entry) {
    GSApiLocal& server = GSApi::local();
    DRequestParam units;
    units.Add("nc", entry.car);
    units.Add("np", entry.pet);
    server.Test_UnlockCar(entry.car);
    server.Test_UnlockPet(entry.pet);
    // Comes after the unlocks, since the account may not have had this car or pet.
    Ask([&](auto... answers) { server.ChangeCharacter(units, answers...); });
    if (entry.boost != "000") server.Test_IncrItem();
    const bool isOfTheAdventure = KindOf(entry.stage) == StageKind::adventure;
    // Stage 12 needs 11 cleared, or 12 when it is a replay. The other kinds get 25.
    server.Test_UnlockStages(isOfTheAdventure ? entry.stage - !entry.isReplay : StagesThatOpenEveryMode);
}

void StartStage(const StageEntry& entry) {
    DRequestParam rp;
    rp.Add("stage", entry.stage);
    rp.Add("boost", entry.boost);
    const Dict reply = Ask([&](auto... answers) { GSApi::impl().StartAdventureMode(false, rp, answers...); });
    G.LOBBY_ADV->InitStage(entry.stage);
    StartStageFrom(reply);
    // After `StartStageFrom`, so that this value is the one that stays.
    Game.isFirstPlay = !entry.isReplay;
}

// Such an id is 20000, with the chapter's number and the stage's place in it as its last three digits.
void StartCrazy(const StageEntry& entry) {
    // 20123 is chapter 12, place 3. The account is then put at step 2, with two stages of the
    // chapter behind it.
    const int chapter = (entry.stage - FirstCrazyMap) / 10, place = entry.stage % 10;
    GSApi::local().Edit([&](PlayerData& player) { player.uCraStageData.GetResult(chapter) = {.step = place - 1}; });
    DRequestParam rp;
    rp.Add("crazy", chapter);
    rp.Add("boost", entry.boost);
    StartCrazyFrom(Ask([&](auto... answers) { GSApi::impl().StartCrazyMode(rp, answers...); }));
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
    // Asked right after the call, so the login has to be over when `Login` returns.
    if (!GSLogin::impl().isLoggedIn()) throw std::runtime_error("the login has failed");
}

StageKind KindOf(int stage) {
    // From the highest range down: 30000 and up are races, 20000 to 29999 crazy maps.
    if (stage >= FirstRaceTrack) return StageKind::race;
    return stage >= FirstCrazyMap ? StageKind::crazy : StageKind::adventure;
}

void Enter(const StageEntry& entry) {
    FitOut(entry);
    switch (KindOf(entry.stage)) {
        case StageKind::adventure: StartStage(entry); break;
        case StageKind::crazy: StartCrazy(entry); break;
        case StageKind::race: StartRaceOn(entry.stage, entry.rivals, entry.boost); break;
    }
    if (entry.onReply) entry.onReply();
}

void RunFrameOfLoading() {
    // Posted before the frame, so that this same frame hears the tap.
    if (Game.gameMode == TYPE_GAME_MODE::race && WaitsForThePlayer()) PressJump();
    engine::RunFrame();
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
