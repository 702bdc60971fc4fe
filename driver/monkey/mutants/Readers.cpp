/*
 * Lists the readers that damaged texts are given to, each with how to prepare the game, where its
 * sources come from and how to put one to use. For maps, islands, templates and settings the
 * damaged file already lies in the package under its usual name, so their functions ignore the
 * text; ghosts and scripts take it from the argument. Where a text leads into the game, frames are
 * run for a while, as harm may show only later. Complaints are logged or thrown, and the caller
 * holds them against place.
 */
#include "driver/monkey/mutants/Readers.h"

#include "Boot.h"
#include "driver/shortcut/Shortcut.h"
#include "engine/Frame.h"
#include "engine/assets/Package.h"
#include "engine/assets/Templates.h"
#include "engine/base/Text.h"
#include "engine/input/Script.h"
#include "engine/object/Scene.h"
#include "engine/time/Time.h"
#include "model/events/EventWatch.h"
#include "scenes/SceneChanger.h"
#include "server/Ghosts.h"

#include <sstream>

namespace {

using engine::Random;

constexpr double Patience = 60;  // seconds
constexpr int Track = 30001;
// Matches the beginning of a complaint such as "content/templates/a.yaml:12: ".
const std::regex AtALine("^content/[^:]+:[0-9]+: ");

// beforeEachFrame comes ahead of the frame, so that the frame sees what was pressed. The time is
// looked at between frames only, so the last one may go past the end.
void RunFor(double seconds, const std::function<void()>& beforeEachFrame = nullptr) {
    for (const double end = engine::Time::Now(engine::Clock::real) + seconds;
         engine::Time::Now(engine::Clock::real) < end; engine::RunFrame()) {
        if (beforeEachFrame) beforeEachFrame();
    }
}

// Sets the clock that RunFor and Reaches read, so that their seconds are the game's and not the
// machine's.
void UseLongFrames() {
    engine::Time::Use(std::make_unique<engine::VirtualTime>(1.0 / 20));
}

void SignIn() {
    UseLongFrames();
    Shortcut::SignIn();
}

int NumberOf(const std::string& file) {
    // "map/1" gives 1. Without a slash, npos + 1 wraps round to 0 and the whole name is read.
    return Value(file.substr(file.rfind('/') + 1)).AsInt();
}

/// Until the game has come as far as that event, or is back at the title. True for the first.
bool Reaches(PlimboEventType milestone) {
    struct : engine::Tracked {
        bool isReached = false;
    } watch;
    // Once seen it stays seen, whatever events follow in the same frame.
    EventWatch::Get().onEvent.Add(
        {&watch, [&](const EventBase& event) { watch.isReached |= event.type == milestone; }});
    // Going back to the title is a fair answer to a damaged text. A loading without end is not:
    // its message matches the place of no reader, so the attempt fails.
    for (const double end = engine::Time::Now(engine::Clock::real) + Patience; !watch.isReached;) {
        if (engine::Scene::Name() == "Title") return false;
        if (engine::Time::Now(engine::Clock::real) > end) throw std::runtime_error("the loading does not end");
        Shortcut::RunFrameOfLoading();
    }
    return true;
}

void PlayAtRandom(Random& dice) {
    // A jump comes in one frame of 12 and a fever in one of 60. They are drawn separately, so a
    // frame may have both.
    RunFor(15, [&] {
        if (dice.Int(0, 12) == 0) Shortcut::PressJump();
        if (dice.Int(0, 60) == 0) Shortcut::PressFever();
    });
}

// Maps and ghosts.

void PlayMap(const std::string& file, const std::string&, Random& dice) {
    // The damaged map is entered by its number, and in one of two cases as a replay.
    Shortcut::Enter({.stage = NumberOf(file), .isReplay = dice.Int(0, 2) == 0, .rivals = std::vector<Recording>()});
    if (Reaches(PlimboEventType::GAME_READY)) PlayAtRandom(dice);
}

void VisitIsland(const std::string&, const std::string&, Random&) {
    SceneChanger::ChangeIntoLobby(LobbySceneType::Stage);
    if (Reaches(PlimboEventType::COMPLETE_LOBBY_INIT_ALL)) RunFor(5);
}

std::vector<std::string> FirstIsland() {
    return {"map/1"};
}

std::vector<std::string> Recordings() {
    std::vector<std::string> recordings;
    // These are whole texts and not names of files. They have to be of the same Track that
    // RaceAgainst enters.
    for (const ghosts& run : Ghosts::OfStage(Track)) recordings.push_back(run.data);
    return recordings;
}

/// The server starts no race without a rival, so the sound recording drives too.
void RaceAgainst(const std::string& sound, const std::string& text, Random& dice) {
    // Cut at the first zero byte, with each quote doubled as in an SQL string: "it's" becomes
    // "it''s".
    const std::string quoted = std::regex_replace(text.substr(0, text.find('\0')), std::regex("'"), "''");
    Shortcut::Enter({.stage = Track, .rivals = {{Recording{quoted, 40}, Recording{sound, 41}}}});
    if (Reaches(PlimboEventType::GAME_READY)) PlayAtRandom(dice);
}

// Templates and settings.

std::vector<std::string> TemplateFiles() {
    return engine::Package::List("templates");
}

void MakeTemplate(const std::string& file, const std::string&, Random&) {
    // std::size counts the closing zero, hence the 1. "templates/a/b.yaml" has 18 bytes, of which
    // the 18 - 10 - 5 = 3 from byte 10 are kept: "a/b". A shorter name than folder and ending
    // together would make the length wrap round.
    constexpr size_t Folder = std::size("templates/") - 1, Ending = std::size(".yaml") - 1;
    engine::Templates::Load(file.substr(Folder, file.size() - Folder - Ending));
}

std::vector<std::string> SettingsFiles() {
    return engine::Package::List("settings");
}

void GoToTheTitle(const std::string&, const std::string&, Random&) {
    // The game is launched only now, with the damaged settings in place; prepare has merely set
    // the clock.
    Launch("Title");
    RunFor(3);
}

// Scripts.

std::vector<std::string> Scripts() {
    // A new kind of step has to be added here too, or no damage reaches it.
    return {R"(# every step there is
wait 0.5
until scene Title
key space
down left
up left
tap BtnPause
touch 270 480
drag 270 200 270 700
hover BtnPause
wheel -3
type Some text
compose x
language ko
country KR
window 1920 1080
quit)"};
}

void PlayScript(const std::string&, const std::string& text, Random&) {
    std::istringstream file(text);
    try {
        engine::Script::Read(file, "script").Start();
    } catch (const engine::FormatError& error) {
        // Logged and not thrown on, so that the game still has to run after a script it refuses.
        // The name "script" given above is what place looks for at the beginning of the line.
        Log::Error("{}", error.what());
    }
    RunFor(3);
}

}  // namespace

const std::vector<Reader>& Readers() {
    static const std::regex inAMap(
        "record [0-9]+ \\(|played: \\(|\\(.+\\): |the road path|start sign|boss|would vanish|no text|no stage|"
        "there is no template|same with slope");
    static const std::regex inSettings("settings/[^ ]+.yaml|^content/[^:]+:[0-9]+: |url = ");  // one that is not there
    // Kept until the program ends, as Mutants::Try holds a reference to one entry during all its
    // trials. The names are also the kinds that can be ordered, and become part of the names of
    // the logs.
    static const std::vector<Reader> readers{
        {"maps", "@|,:#", inAMap, SignIn, [] { return engine::Package::List("stage"); }, PlayMap},
        {"islands", "@|,:#", inAMap, SignIn, FirstIsland, VisitIsland},
        {"ghosts", "@|,", std::regex("ghost"), SignIn, Recordings, RaceAgainst},
        {"templates", "\n:, {}[]", AtALine, [] { UseLongFrames(), OpenRooms(); }, TemplateFiles, MakeTemplate},
        {"settings", "\n:, {}[]", inSettings, UseLongFrames, SettingsFiles, GoToTheTitle},
        {"scripts", "\n ", std::regex("^script:[0-9]+: "), UseLongFrames, Scripts, PlayScript},
    };
    return readers;
}
