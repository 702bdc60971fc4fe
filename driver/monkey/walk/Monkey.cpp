/*
 * Plays the game by posting random input and running its frames, and looks for trouble after each
 * move. `Play` makes the moves and `CalmDown` leads back to the lobby; both go through
 * `LookRound`, which throws on complaints, doubled panels or unexplained wealth and restarts a
 * program that has quit. Events from the game come in through `OnEvent`, which decides when a
 * pilot may steer instead of chance. Choices are drawn from `dice_`, so an added, dropped or
 * reordered draw changes everything that a seed does afterwards.
 */
#include "driver/monkey/walk/Monkey.h"

#include "Boot.h"
#include "constants/Constants.h"
#include "core/numbers/MathUtil.h"
#include "engine/Frame.h"
#include "engine/base/EventLog.h"
#include "engine/platform/App.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/services/Ads.h"
#include "engine/platform/services/Cloud.h"
#include "engine/platform/services/CloudSave.h"
#include "engine/platform/services/GameServices.h"
#include "engine/platform/services/Store.h"
#include "engine/time/Time.h"
#include "engine/ui/Touches.h"
#include "lobby/scene/SceneLobby.h"
#include "play/Game.h"
#include "services/ads/AdControl.h"
#include "services/cards/ServiceCard.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

#include <fmt/ranges.h>

#include <set>

namespace {

constexpr double LongestWait = 30;     // seconds behind a block screen
constexpr double LongestWayOut = 900;  // seconds back to the lobby

bool IsOnTop(TYPE_POPUP type) {
    const Ref<BasePanel> top = PopupControl::GetTopPopup();
    return top && top->popupType == type;
}

// `Move`, `Touch` and `Press` ask this first and answer with Escape, so that the monkey does not
// confirm leaving the game or deleting its account.
bool IsAskedToEndItAll() {
    return IsOnTop(TYPE_POPUP::exitApp) || IsOnTop(TYPE_POPUP::unregist);
}

void CheckThatNoPanelIsOpenTwice() {
    const Ref<Object> root = PopupControl::FindRootUI();
    if (!root || Hand::IsInputHeld()) return;
    std::set<TYPE_POPUP> open;
    for (const auto& panel : root->GetAllBelow<BasePanel>(engine::Among::all)) {
        // A panel on its way out does not count, so the same kind may open again while the old one
        // closes. A failed insert means that the kind is already there.
        if (!panel->popupInfo || panel->isClosing() || open.insert(panel->popupType).second) continue;
        throw std::runtime_error(panel->eventName() + " is open twice");
    }
}

double Now() {
    return engine::Time::Now(engine::Clock::real);
}

}  // namespace

Monkey::Monkey(std::filesystem::path data, std::uint64_t seed) : data_(std::move(data)), dice_(seed) {}

void Monkey::StartProgram(double hoursLater) {
    UseDevice(hoursLater);
    Launch();
}

void Monkey::ReachTheTitle() {
    if (!WaitFor([&] { return Heard("opened agreement") || Heard("opened login"); }, LongestWait)) {
        throw std::runtime_error("the title does not come");
    }
}

// Launches straight into the title scene, so what the splash would have set up is done here by
// hand. The account is established at the title, before the start button leads into the lobby with
// it.
void Monkey::StartProgram(const Account& account) {
    UseDevice(0);
    Launch("Title");
    Zelkin::AdControl::Init(Constants::AD_OPTIONS(), false, true, false, {});  // as the splash would
    ReachTheTitle();
    Shortcut::Establish(account);
    WaitFor(std::not_fn(IsInputHeld), LongestWait);
    Touch({"btnStart", engine::Touches::Locate("btnStart").value()});  // no script: it would keep every event
    Shortcut::AwaitLobby();
}

// Ends the session that may be running and prepares the next on the same folders, so the player's
// files and the cloud copy outlive a restart. Listeners are added anew for each session, before
// the launch, so that its first events are heard. `onDeviceReady` comes last, when the back ends
// exist and can be replaced.
void Monkey::UseDevice(double hoursLater) {
    double now = engine::VirtualTime().utc;
    if (hasBegun_) {
        now = utc() + hoursLater * 3600;
        // The total has to be taken before the session ends, because `seconds()` adds the clock of
        // the current session to it.
        secondsBefore_ = seconds();
        pilot_.reset();
        engine::EndSession();
        Note("the program ends");
    }
    hasBegun_ = true;
    PrepareDevice(data_ / "plimbo", now);
    engine::Cloud::Use(std::make_unique<engine::DiskFolder>(data_ / "plimbo-cloud"));
    engine::Random::Global() = engine::Random(dice_.Bits());
    // Of 64 bits, this shift leaves 31, which fit into an int without a sign.
    Zelkin::MathUtil::Seed(static_cast<int>(dice_.Bits() >> 33));
    engine::EventLog::Get().onEvent.Add({this, &Monkey::OnEvent});
    ledger_.Open();
    onDeviceReady();
}

double Monkey::seconds() const {
    return secondsBefore_ + Now();
}

void Monkey::Play(int moves) {
    diary_.clear();
    ChangePace();
    for (int move = 0; move < moves; ++move) {
        // With a pilot at work, four turns in five let it drive on; the fifth disturbs the run
        // with a random move.
        IsDriving() && Below(5) > 0 ? DriveOn() : Move();
        // Half of the pauses last 0 to 3 frames, the others 0 to 24, so input also falls into
        // animations.
        Frames(Below(2) ? Below(4) : Below(25));
        // Now and then it waits, or it would spend its life tapping on block screens.
        if (Below(4) > 0) WaitFor(std::not_fn(IsInputHeld), 2);
        LookRound();
    }
}

void Monkey::CalmDown() {
    Note("calms down");
    const double end = Now() + LongestWayOut;
    while (Now() < end) {
        if (!WaitFor(std::not_fn(IsInputHeld), LongestWait)) {
            throw std::runtime_error("a block screen or an overlay stays up");
        }
        LookRound();
        // The lobby has to stay bare for two seconds. A popup that opens late, such as one after a
        // reward, sends the monkey round again.
        if (IsLobbyOpen() && !WaitFor(std::not_fn(IsLobbyOpen), 2)) return;
        // Driving comes before Escape and the buttons, which would otherwise interrupt the run
        // instead of finishing it.
        if (IsDriving()) {
            DriveOn();
            continue;
        }
        Below(2) ? Press(engine::Key::escape) : Touch(Choose(Buttons()));
        Frames(15);
    }
    throw std::runtime_error("there is no way back to the lobby");
}

void Monkey::Move() {
    // One roll is checked against rising limits, so each branch gets what those before it leave.
    // Outside the lobby, 0 to 7 is Escape and 8 or 9 looks away; in the lobby only 0 is Escape,
    // and 1 to 9 touch a thing there. An open text field takes 0 to 39 before that.
    const int kind = Below(100);
    if (engine::Input::TextField() && kind < 40) return Write();
    if (kind < (IsLobbyOpen() ? 1 : 8) || IsAskedToEndItAll()) return Press(engine::Key::escape);
    if (kind < 10) return IsLobbyOpen() ? Touch(Choose(Things())) : LookAway();
    if (kind < 13) return Press(engine::Key::space);
    if (kind < 45) return Touch(Choose(Buttons()));
    if (kind < 57) return Touch(Choose(Reachable()));
    if (kind < 62) return Touch(Anywhere());
    if (kind < 66) return PressAtOnce(Choose(Buttons()), Below(3) ? engine::Key::escape : engine::Key::space);
    if (kind < 70) return Hold(Choose(Below(2) ? Buttons() : Reachable()));
    if (kind < 92) return Hurry();
    // Turns the wheel by -3 to 3, zero included.
    if (kind < 94) return Post({{.kind = engine::InputEvent::Kind::wheel, .wheel = Below(7) - 3.f}});
    Drag();
}

// A second press, before the screen has answered the first.
void Monkey::Hurry() {
    // The buttons are listed before the first touch. The second may therefore aim at one that the
    // first has just moved or removed.
    const std::vector<Target> buttons = Buttons();
    const Target first = Choose(Below(3) ? buttons : Reachable());
    Touch(first);
    Frames(Below(2) ? 0 : Below(12));
    Below(4) ? Touch(Below(2) ? first : Choose(buttons)) : Press(engine::Key::escape);
}

void Monkey::LookAway() {
    Note("looks away");
    engine::App::Get().onBackground.Notify(true);
    Frames(Below(5));
    engine::App::Get().onBackground.Notify(false);
}

// Of the device, and of the services behind it.
void Monkey::ChangePace() {
    // Gives 15, 30 or 60 steps a second. Each service below gets its own delay of 0 to 2, so their
    // answers arrive in varying order.
    SetStep(1.0 / (15 << Below(3)));
    for (engine::Responder* service :
         {&engine::Store::Get().buying, &engine::AdNetwork::Get().loading, &engine::CloudSave::Get().loading,
          &engine::CloudSave::Get().saving, &engine::GameServices::Get().signingIn}) {
        service->delay = Below(3);
    }
}

void Monkey::Touch(const Target& target) {
    using enum engine::InputEvent::Kind;
    if (IsAskedToEndItAll()) return Press(engine::Key::escape);
    Note(fmt::format("touches {:.0f} {:.0f}  {}", target.point.x, target.point.y, target.path));
    Post({{.kind = pointerDown, .position = target.point}, {.kind = pointerUp, .position = target.point}});
}

void Monkey::Drag() {
    using enum engine::InputEvent::Kind;
    constexpr int Steps = 10;
    const Vec2 from = Anywhere().point, to = Anywhere().point;
    Note(fmt::format("drags {:.0f} {:.0f} to {:.0f} {:.0f}", from.x, from.y, to.x, to.y));
    std::vector<engine::InputEvent> events{{.kind = pointerDown, .position = from}};
    for (int step = 1; step <= Steps; ++step) {
        // Ten moves, the last exactly at the end point, so the release comes without a jump.
        events.push_back({.kind = pointerMove, .position = glm::mix(from, to, float(step) / Steps)});
    }
    events.push_back({.kind = pointerUp, .position = to});
    Post(events);
}

void Monkey::PressAtOnce(const Target& target, engine::Key key) {
    using enum engine::InputEvent::Kind;
    Note(fmt::format("{} in one frame with {}", engine::EnumName(key), target.path));
    // Posts directly rather than through `Post`, which would run a frame after each event and pull
    // the touch and the key apart.
    for (const auto kind : {pointerDown, pointerUp}) engine::Input::Post({.kind = kind, .position = target.point});
    for (const auto kind : {keyDown, keyUp}) engine::Input::Post({kind, key});
    Frames(1);
}

// The finger stays down while a key changes the screen under it.
void Monkey::Hold(const Target& target) {
    using enum engine::InputEvent::Kind;
    Note("holds " + target.path);
    engine::Input::Post({.kind = pointerDown, .position = target.point});
    Frames(Below(10));
    Press(Below(3) ? engine::Key::escape : engine::Key::space);
    Frames(Below(20));
    // The release goes to the point of the press, whatever lies there by now. Without it the
    // finger would stay down for the moves that follow.
    engine::Input::Post({.kind = pointerUp, .position = target.point});
    Frames(1);
}

void Monkey::Press(engine::Key key) {
    using enum engine::InputEvent::Kind;
    if (IsAskedToEndItAll()) key = engine::Key::escape;
    Note(engine::EnumName(key));
    Post({{keyDown, key}, {keyUp, key}});
}

void Monkey::Write() {
    // Plain, too long, a bare zero, quotes and characters beyond ASCII: input that tends to break
    // length limits, parsing and fonts.
    static constexpr std::array Words = {
        "Moss", "a much longer name than any list has room for", "0", "'); --", "\u2603", "\uD55C\uAE00"};
    const std::string word = Words[Below(Words.size())];
    Note("writes " + word);
    Post({{.kind = engine::InputEvent::Kind::text, .text = word}});
}

void Monkey::Post(const std::vector<engine::InputEvent>& events) {
    for (const engine::InputEvent& event : events) {
        engine::Input::Post(event);
        Frames(1);
    }
}

void Monkey::Frames(int count) {
    for (; count > 0; --count) {
        // The pilot steers before the frame, and whether it may is asked again each time, as any
        // frame can open a popup or end the run.
        if (IsDriving()) pilot_->Steer();
        engine::RunFrame();
    }
}

bool Monkey::IsDriving() const {
    return pilot_ && isRunning_ && PopupControl::Empty() && !ServiceCard::IsUp();
}

void Monkey::DriveOn() {
    Note("drives on");
    // At most 20 seconds of game time at a stretch, so that the caller gets to look round during a
    // long run.
    for (const double end = Now() + 20; IsDriving() && Now() < end;) Frames(1);
}

// Loading a stage may seat a pilot, but it gets to steer only from "go" on. Any change of scene
// also ends the run, should neither "cleared" nor "failed" have come.
void Monkey::OnEvent(const std::string& event) {
    Note("    " + event);
    if (event == "scene GameLoading") TakeTheWheel();
    if (event == "go") isRunning_ = true;
    if (event == "cleared" || event == "failed" || event.starts_with("scene ")) isRunning_ = false;
}

// Of every other run, as a better or a worse driver.
void Monkey::TakeTheWheel() {
    pilot_.reset();
    // Without a pilot, the run is left to the random moves.
    if (Below(2) == 0 || !Game.map) return;
    const Driver& driver = Drivers::All[Below(Drivers::All.size())];
    pilot_ = std::make_unique<Pilot>(Route::Load(std::stoi(Game.map->id)));
    pilot_->Seat(driver, dice_.Bits());
    Note(fmt::format("will drive stage {} ({})", Game.map->id, driver.name));
}

void Monkey::LookRound() {
    // Complaints are thrown before `Forget` drops what has been heard, and the books are balanced
    // before a restart, while the session that changed them still stands.
    const std::vector<std::string> complaints = NewComplaints();
    if (!complaints.empty()) throw std::runtime_error(fmt::format("{}", fmt::join(complaints, "\n")));
    Forget();
    if (++looks_ % 8 == 0) CheckThatNoPanelIsOpenTwice();  // it takes longer than a frame
    ledger_.Balance();
    if (engine::App::Get().isQuitting) StartProgram();
}

std::vector<Hand::Target> Monkey::Reachable() const {
    return IsLobbyOpen() ? Things() : Buttons();
}

Hand::Target Monkey::Choose(const std::vector<Target>& targets) {
    if (targets.empty()) return Anywhere();
    const auto any = [&] { return targets[Below(targets.size())]; };
    // Draws three times, repeats allowed, and takes the one touched least: of targets tried 4, 0
    // and 2 times, the second. Counting by path lets a button keep its count when it moves.
    const Target chosen = std::ranges::min({any(), any(), any()}, {}, [this](auto& each) { return tries_[each.path]; });
    ++tries_[chosen.path];
    return chosen;
}

Hand::Target Monkey::Anywhere() {
    const glm::ivec2 screen = engine::App::Get().screenSize;
    return {"", Vec2{Below(screen.x), Below(screen.y)}};
}

void Monkey::Note(const std::string& line) {
    const std::string entry = fmt::format("{:7.2f} {}\n", seconds(), line);
    diary_ += entry;
    if (talks) fmt::print(stderr, "{}", entry);
}
