/*
 * Acts on the running game by turning each touch into a one-step script and running frames until
 * that is done. PrepareDevice has to come first: it installs the virtual clock that `time_` points
 * to and starts the listening that fills `events_` and `complaints_`. Waiting runs frames as well,
 * and what has been heard is used up.
 */
#include "driver/hand/Hand.h"

#include "engine/Frame.h"
#include "engine/base/EventLog.h"
#include "engine/input/Script.h"
#include "engine/physics/Collider.h"
#include "engine/platform/App.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UiRoot.h"
#include "lobby/scene/SceneLobby.h"
#include "server/rules/RewardNote.h"
#include "services/cards/ServiceCard.h"
#include "ui/PopupControl.h"
#include "ui/common/CommonErrorPanel.h"

#include <fmt/ranges.h>

#include <sstream>

void Hand::PrepareDevice(const std::filesystem::path& files, double utc) {
    auto time = std::make_unique<engine::VirtualTime>(1.0 / 30);
    time->utc = utc;
    // The clock's ownership moves to engine::Time on the next line, so the plain pointer is taken
    // beforehand.
    time_ = time.get();
    engine::Time::Use(std::move(time));
    engine::Files::Use(std::make_unique<engine::DiskFolder>(files));
    Listen();
}

void Hand::SleepUntil(double utc) {
    engine::App::Get().onBackground.Notify(true);
    // The game gets one frame in the background before the clock jumps, and is woken only after
    // the jump, so the gap looks like sleep.
    engine::RunFrame();
    time_->utc = utc;
    engine::App::Get().onBackground.Notify(false);
}

void Hand::Listen() {
    events_.clear();
    complaints_.clear();
    engine::EventLog::Get().onEvent.Add({this, [this](const std::string& event) { events_.push_back(event); }});
    Log::AddHook(
        [self = Ref<Hand>(this)](Log::Level level, const std::string& line) {
            if (self && level != Log::Level::info && !IsRewardNote(line)) self->complaints_.push_back(line);
        },
        Log::Threads::main);
}

void Hand::Take(const std::string& step) {
    std::istringstream text(step);
    const engine::RoutineHandle script = engine::Script::Read(text, "step").Start();
    while (script.isRunning()) engine::RunFrame();
    // A failed step shows itself in the app's exit code.
    if (engine::App::Get().exitCode != 0) {
        throw std::runtime_error(fmt::format("'{}' has failed: {}", step, fmt::join(complaints_, "\n")));
    }
}

void Hand::Tap(const std::string& name) {
    AwaitInput();
    Take("tap " + name);
}

bool Hand::TapIfThere(const std::string& button) {
    const auto place = engine::Touches::Locate(button);
    const Ref<engine::TouchArea> area = place ? engine::Touches::AreaAt(*place) : nullptr;
    // What lies on top at the button's place has to be the button itself. The added slashes let
    // "btnBuy" match "Panel/btnBuy" and a bare "btnBuy", but not "Panel/xbtnBuy".
    if (!area || !("/" + area->object().path()).ends_with("/" + button)) return false;
    return Take("tap " + button), true;
}

void Hand::Escape() {
    AwaitInput();
    Take("key escape");
}

void Hand::AwaitInput() {
    if (!WaitFor(std::not_fn(IsInputHeld))) throw std::runtime_error("a block screen or an overlay stays up");
}

void Hand::Until(const std::string& event, double seconds) {
    if (WaitFor([&] { return Heard(event); }, seconds)) return;
    throw std::runtime_error(fmt::format("no '{}' in {}; the log has {}", event, events_, complaints_));
}

bool Hand::WaitFor(const std::function<bool()>& condition, double seconds) {
    // The condition is tested before the deadline and before the first frame, so one that already
    // holds costs no frame.
    for (const double end = engine::Time::Now(engine::Clock::real) + seconds; !condition(); engine::RunFrame()) {
        if (engine::Time::Now(engine::Clock::real) >= end) return false;
    }
    return true;
}

bool Hand::Heard(const std::string& event) {
    const auto found = std::ranges::find(events_, event);
    if (found == events_.end()) return false;
    // Earlier events go too: after "closed a", "go", "opened b", hearing "go" leaves "opened b",
    // and "closed a" can no longer be heard. So wait for events in the order in which they come.
    events_.erase(events_.begin(), found + 1);
    return true;
}

bool Hand::IsInputHeld() {
    // With a service card up, input counts as free even while a block screen is open; otherwise
    // AwaitInput would hold back taps meant for the card.
    return !ServiceCard::IsUp() && (PopupControl::IsBlockOpened() || PopupControl::IsLoading());
}

bool Hand::IsInTheOpen() {
    // The card is asked about separately, because IsInputHeld is false while one is up.
    return PopupControl::Empty() && !PopupControl::GetTopErrorPopup() && !ServiceCard::IsUp() && !IsInputHeld();
}

bool Hand::IsLobbyOpen() {
    return engine::Scene::FindComponent<SceneLobby>() && IsInTheOpen();
}

bool Hand::ComesToRest() {
    return WaitFor(IsInTheOpen, 8);
}

std::string Hand::TextOf(const std::string& label) {
    for (const Ref<engine::Label>& each : engine::Scene::FindComponents<engine::Label>()) {
        if (("/" + each->object().path()).ends_with("/" + label)) return each->text();
    }
    throw std::runtime_error(fmt::format("there is no label '{}'", label));
}

std::vector<Hand::Target> Hand::Buttons() {
    std::vector<Target> targets;
    for (const auto& area : engine::Scene::FindComponents<engine::TouchArea>()) {
        const auto root = area->object().GetAbove<engine::UiRoot>();
        if (!root || !area->localRect()) continue;
        const Vec2 point = root->WorldToScreen(Vec3(area->worldCenter(), 0));
        // Tested at the centre alone: a button covered there is left out, even if its edge still
        // shows.
        if (engine::Touches::AreaAt(point) == area) targets.push_back({area->object().path(), point});
    }
    return targets;
}

std::vector<Hand::Target> Hand::Things() {
    std::vector<Target> targets;
    for (const auto& collider : engine::Scene::FindComponents<engine::Collider>()) {
        const auto camera = engine::Camera::OfLayer(collider->object().layer);
        // Touching the view is enough, so the centre given as the point may lie off the screen.
        // Whether the interface covers it is not tested.
        if (!collider->enabled() || !camera || !camera->frustum().Touches(collider->bounds())) continue;
        targets.push_back({collider->object().path(), Vec2(camera->WorldToScreen(collider->bounds().center))});
    }
    return targets;
}
