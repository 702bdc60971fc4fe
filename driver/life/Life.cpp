/*
 * Plays the game from outside: starts and ends the program, looks at what lies on top and taps
 * until an awaited event is heard. GoOnUntil and GoToTheLobby repeat Look, which taps by way of
 * GoOn or the caller's own action, then reads the log and may throw BatteryIsFlat. Drive takes
 * over from the loading scene to the end of a run and steps the frames itself. A player who cannot
 * get on throws Stuck; lesser trouble is printed and counted by Complain. StartProgram comes
 * before everything else, and again after each EndProgram.
 */
#include "driver/life/Life.h"

#include "Boot.h"
#include "core/numbers/MathUtil.h"
#include "driver/Pilot.h"
#include "engine/Frame.h"
#include "engine/base/EventLog.h"
#include "engine/platform/App.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Window.h"
#include "engine/platform/services/Cloud.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UiRoot.h"
#include "model/G.h"
#include "model/records/DReward.h"
#include "play/Game.h"
#include "services/cards/ServiceCard.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

#include <fmt/ranges.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

namespace {

constexpr double StepOfALook = 1.0 / 30, StepOfARun = 1.0 / 60;  // seconds a frame
constexpr double Glance = 0.5;                                   // seconds between two taps
constexpr double Patience = 120;                                 // seconds without getting anywhere
constexpr double LongestRun = 900;                               // seconds

// What leads on where the player wants nothing in particular, best first.
const Life::Buttons WaysOut = {"btnOk",     "btnGreat", "btnAllOk",     "Buttons/btnClose", "btnClose", "btnSkip",
                               "btnCancel", "btnNo",    "btnNextStage", "btnClear",         "btnHome"};

// A panel that is on its way out does not count, so nothing is tapped on it for its type.
bool IsOnTop(TYPE_POPUP type) {
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    return top && top->popupType == type && !top->isClosing();
}

}  // namespace

void Life::StartProgram(double utc, std::uint64_t seed) {
    PrepareDevice(data_ / "plimbo", utc);
    engine::Cloud::Use(std::make_unique<engine::DiskFolder>(data_ / "plimbo-cloud"));
    engine::Random::Global() = engine::Random(seed);
    Zelkin::MathUtil::Seed(seed);
    // The complement gives the player's choices a sequence apart from the game's own, and one that
    // still follows from the seed.
    mood_ = engine::Random(~seed);
    Log::PrintFrom(Log::Level::exception);
    const auto notePanel = [this](const std::string& event) {
        if (event.starts_with("opened ")) NotePanel(event.substr(7));
    };
    // Added before Launch, so that panels opened during the launch are counted too.
    engine::EventLog::Get().onEvent.Add({this, notePanel});
    Launch();
    if (GoOnUntil({"opened agreement", "opened login"}) == "opened agreement") GoOnUntil({"opened login"}, {"btnXX_Y"});
}

void Life::NotePanel(const std::string& panel) {
    ++opened[panel];
    if (panel != engine::EnumName(TYPE_POPUP::leagueReward)) return;
    // From 2 to 3 is a move of 1 and adds ", up"; from 2 to 2 adds nothing, and rank 54 without a
    // prize is noted as "54".
    const int move = G.prevLeagueNew - G.prevLeagueOld;
    leagues.push_back(fmt::format("{}{}{}", G.prevLeagueRank, G.prevLeagueReward ? " with a prize" : "",
                                  move > 0   ? ", up"
                                  : move < 0 ? ", down"
                                             : ""));
}

void Life::Quit() {
    Escape();
    Until("opened exitApp");
    Rest(1);
    Tap("btnQuit");
    // The tap only asks for the end. EndProgram(false) must still follow to close the session.
    if (!WaitFor([] { return engine::App::Get().isQuitting; }, 5)) throw Stuck("the program does not quit");
}

void Life::EndProgram(bool isKilled) {
    namespace fs = std::filesystem;
    ReadTheLog();
    const fs::path asItWas = data_ / "killed";
    // Copied while the session still runs, so that whatever its end writes can be thrown away
    // afterwards. The cloud's folder is not part of this and keeps what it has.
    if (isKilled) fs::copy(data_ / "plimbo", asItWas, fs::copy_options::recursive);
    engine::EndSession();
    if (!isKilled) return;
    // A directory cannot be renamed onto one that still has files in it.
    fs::remove_all(data_ / "plimbo");
    fs::rename(asItWas, data_ / "plimbo");
}

void Life::TemptFate() {
    // BatteryIsFlat is no std::exception, so handlers for those let it through; whoever raises
    // misfortune above 0 has to catch it.
    if (Feels(misfortune)) throw BatteryIsFlat();
}

void Life::StartAgain() {
    ++flatBatteries;
    const double now = utc();
    // Drawn before StartProgram replaces mood_, so each restart hangs on the life so far and the
    // same seed gives the same life again.
    const int seed = mood_.Int(1, 1 << 30);
    EndProgram(true);
    StartProgram(now + 60, seed);
}

std::string Life::GoOnUntil(const std::vector<std::string>& events, const Buttons& wanted, const InTheOpen& inTheOpen) {
    std::string heard;
    const auto hasCome = [&] {
        // Goes through the whole list without stopping: when several have come, the last one in
        // the list is the answer.
        for (const std::string& event : events) {
            if (Heard(event)) heard = event;
        }
        return !heard.empty();
    };
    // Listens before the first tap, so an event that is there already costs none. Only these half
    // seconds count towards Patience, not the time that the caller's own action takes.
    for (double waited = 0; !WaitFor(hasCome, Glance); waited += Glance) {
        if (waited > Patience) throw Stuck(fmt::format("no {} at {}", fmt::join(events, " or "), Whereabouts()));
        Look(wanted, inTheOpen);
    }
    return heard;
}

void Life::GoToTheLobby(const Buttons& wanted) {
    // The lobby must be open and stay so for a whole second. A panel that pops up within that
    // second sends the player round again.
    for (double waited = 0; !IsLobbyOpen() || WaitFor(std::not_fn(IsLobbyOpen), 1); waited += Glance) {
        if (waited > Patience) throw Stuck("no way back to the lobby from " + Whereabouts());
        Look(wanted);
        Rest(Glance);
    }
}

// At most one tap.
void Life::Look(const Buttons& wanted, const InTheOpen& inTheOpen) {
    if (inTheOpen && IsLobbyOpen()) {
        inTheOpen();
    } else {
        GoOn(wanted);
    }
    // Read before fate is tempted, as the throw would otherwise skip the complaints that this tap
    // has caused.
    ReadTheLog();
    TemptFate();
}

bool Life::GoOn(const Buttons& wanted) {
    if (IsInputHeld()) return false;
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    // The set remembers the names for the whole life, so a panel is taken only the first time it
    // is met.
    if (!pictures.empty() && top && photographed_.insert(top->eventName()).second) TakePicture(top->eventName());
    // A card lies in front of the panels, so the ways out below are not tried while it is up.
    // Without a wanted button or btnCancel the player just waits.
    if (ServiceCard::IsUp()) return TapOneOf(wanted) || TapOneOf({"btnCancel"});  // a video ends by itself
    // Elsewhere "next" leafs through a list.
    const bool leadsOn = IsOnTop(TYPE_POPUP::lobbyTutorial) || IsOnTop(TYPE_POPUP::clearRewardRace2);
    // The coach's btnStep comes before the caller's wishes, and those before the ways out. The
    // chain ends at the first tap that succeeds, which keeps it to one.
    return TapOneOf({"btnStep"}) || (leadsOn && TapOneOf({"btnNext"})) || TapOneOf(wanted) || TapOneOf(WaysOut);
}

bool Life::TapOneOf(const Buttons& buttons) {
    for (const std::string& button : buttons) {
        if (!TapIfThere(button)) continue;
        // Whereabouts tells of this tap; those made by Tap, TapWords or TapAt are not remembered.
        lastTap_ = button;
        return true;
    }
    return false;
}

bool Life::TapWords(const std::string& words) {
    for (const Ref<engine::Label>& label : engine::Scene::FindComponents<engine::Label>()) {
        // A label needs a UiRoot above it to turn its centre into a point on the screen. The text
        // must match to the letter, and the first match is taken.
        const auto root = label->object().GetAbove<engine::UiRoot>();
        if (!root || label->text() != words) continue;
        const Vec2 at = root->WorldToScreen(Vec3(label->worldRect().center(), 0));
        Take(fmt::format("touch {} {}", at.x, at.y));
        return true;
    }
    return false;
}

bool Life::TapAt(Vec3 point) {
    // An open panel would catch the touch, so the caller gets false and can try again at the next
    // look.
    if (IsInputHeld() || !PopupControl::Empty()) return false;
    const Vec3 at = engine::Camera::Main()->WorldToScreen(point);
    if (engine::Touches::AreaAt(at)) return false;  // a button lies over it
    Take(fmt::format("touch {} {}", at.x, at.y));
    return true;
}

void Life::Rest(double seconds) {
    // The condition never holds, so the wait lasts its full time.
    WaitFor([] { return false; }, seconds);
}

void Life::Open(const std::string& button, const std::string& panel) {
    Tap(button);
    Until("opened " + panel);
    Rest(1.5);
}

bool Life::Drive(const Driver& driver, const Buttons& revives) {
    Pilot pilot(Route::Load(std::stoi(Game.map->id)));
    pilot.Seat(driver, mood_.Int(1, 1 << 30));
    // One limit for both loops: waiting for the start uses up time that the run then lacks.
    const double end = engine::Time::Now(engine::Clock::real) + LongestRun;
    while (!Heard("go")) {
        if (engine::Time::Now(engine::Clock::real) > end) throw Stuck("the run does not begin: " + Whereabouts());
        // Races wait at a screen that wants a tap before they begin.
        if (Game.gameMode == TYPE_GAME_MODE::race && !IsInputHeld()) TapOneOf({"btnScreen"});
        engine::RunFrame();
    }
    SetStep(StepOfARun);
    double lucky = 0;  // seconds
    std::optional<bool> hasArrived;
    while (!hasArrived) {
        if (engine::Time::Now(engine::Clock::real) > end) throw Stuck("the run does not end: " + Whereabouts());
        // Adds up 1/60 a frame, so fate is tempted about every sixty frames and misfortune is a
        // chance per second, not per frame.
        if (lucky += StepOfARun; lucky >= 1) {
            lucky = 0;
            TemptFate();
        }
        pilot.Steer();
        engine::RunFrame();
        if (Heard("cleared")) hasArrived = true;
        // Asked after "cleared", so a failure wins if both are heard in the same frame.
        if (Heard("failed")) hasArrived = false;
        if (IsOnTop(TYPE_POPUP::gameRollbackConfirm) && !IsInputHeld() && !ServiceCard::IsUp()) {
            Rest(Glance);
            // Takes the first accepted offer, or turns it down. The loop then goes on until the
            // run is cleared or has failed.
            if (!TapOneOf(revives)) TapOneOf({"btnClose"});
        }
    }
    SetStep(StepOfALook);
    ReadTheLog();
    // Reached only by runs that came to an end; one cut short by a flat battery or by Stuck is in
    // neither count.
    ++runs;
    if (!*hasArrived) ++failures;
    return *hasArrived;
}

std::string Life::Whereabouts() const {
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    std::vector<std::string> buttons;
    for (const Target& target : Hand::Buttons()) buttons.push_back(target.path);
    return fmt::format("{}{}{}, after a tap on {}, with {}", top ? top->eventName() : "no panel",
                       IsInputHeld() ? ", blocked" : "", ServiceCard::IsUp() ? ", behind a card" : "", lastTap_,
                       buttons);
}

void Life::ReadTheLog() {
    for (const std::string& line : NewComplaints()) Complain(line);
}

void Life::Complain(const std::string& finding) {
    // A single finding is enough to make the whole life end with exit code 1.
    ++findings;
    fmt::print("\n!! {}\n   at {}\n", finding, Whereabouts());
}

// In a fork, as the game itself goes on without a window.
void Life::TakePicture(const std::string& name) {
    if (pictures.empty()) return;
    // Text still in the buffer would otherwise be copied into the child along with everything
    // else.
    std::fflush(stdout);
    const pid_t painter = fork();
    if (painter == 0) {
        engine::Window::OpenOffScreen();
        std::ofstream(pictures / (name + ".png"), std::ios::binary)
            << engine::Display::Get().CaptureScreen().EncodePng() << std::flush;
        // Leaves at once, without the exit handlers and destructors that belong to the game in the
        // parent.
        _exit(0);
    }
    // The game stands still until the picture is written.
    waitpid(painter, nullptr, 0);
}
