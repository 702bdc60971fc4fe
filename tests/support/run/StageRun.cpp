/*
 * Starts a stage on a virtual clock and steps it frame by frame while recording what the game
 * posts. The constructor installs the clock, puts the map in place and hooks both event sources
 * before it signs in and enters, so that events from the loading are recorded too. Until runs the
 * frames, and DriveTo is built on it; Count and Only read the record.
 */
#include "support/run/StageRun.h"

#include "engine/base/EventLog.h"
#include "engine/time/Time.h"
#include "model/events/EventWatch.h"
#include "play/car/CarActor.h"
#include "play/modes/GameModeBase.h"

using enum PlimboEventType;

namespace {

constexpr double UsualStep = 1.0 / 60;
constexpr double WaitingStep = 0.1;  // nothing before the countdown is worth six times the frames

}  // namespace

StageRun::StageRun(const std::string& mapText, const StageEntry& entry, PlimboEventType first) {
    auto time = std::make_unique<engine::VirtualTime>(UsualStep);
    // Time takes ownership on the next line; the plain pointer stays for SetStep.
    time_ = time.get();
    engine::Time::Use(std::move(time));
    if (!mapText.empty()) PutContent(fmt::format("stage/{}", entry.stage), mapText);
    EventWatch::Get().onEvent.Add({this, &StageRun::OnEvent});
    engine::EventLog::Get().onEvent.Add({this, &StageRun::OnLogged});
    Shortcut::SignIn();
    Shortcut::Enter(entry);
    if (first == None) return;

    SetStep(WaitingStep);
    // GAME_READY ends the long steps too, so that what lies between it and a later first event
    // runs at the usual step.
    Until([&] { return Count(first) + Count(GAME_READY) > 0; }, 30);
    SetStep(UsualStep);
    if (Count(first) == 0 && !Until(first)) throw std::runtime_error("the run has not begun");
}

void StageRun::Tap() {
    Shortcut::PressJump();
    RunFrames();
}

void StageRun::TapFever() {
    Shortcut::PressFever();
    RunFrames();
}

void StageRun::DriveTo(Vec3 point) {
    const Object& body = car().object();
    Vec3 before = body.position();
    const auto hasArrived = [&] {
        const Vec3 flat(1, 0, 1), at = body.position();
        const Vec3 step = (at - std::exchange(before, at)) * flat, way = (point - at) * flat;
        // Too far away for the dot product to mean arrival: a point behind the car on another
        // stretch of road would pass that test as well.
        if (glm::length(way) > 0.5f + glm::length(step)) return false;
        // Half a step is the limit: with steps of 0.1, a point 0.04 ahead counts as reached, while
        // at 0.06 one more frame brings the car to 0.04 past it. A car that stands still must be
        // within 0.03.
        return step == Vec3(0) ? glm::length(way) < 0.03f : glm::dot(way, step) <= glm::dot(step, step) / 2;
    };
    if (Until(hasArrived)) return;
    throw std::runtime_error(fmt::format("the car is at {}, {}, {} and not at {}, {}, {}", before.x, before.y, before.z,
                                         point.x, point.y, point.z));
}

bool StageRun::Until(const std::function<bool()>& condition, double seconds) {
    const double end = engine::Time::Now(engine::Clock::real) + seconds;
    // The condition is asked before the time, so one that already holds costs no frame.
    for (; !condition(); RunFrames()) {
        if (engine::Time::Now(engine::Clock::real) >= end) return false;
    }
    return true;
}

bool StageRun::Until(PlimboEventType type, double seconds) {
    return Until([&, before = Count(type)] { return Count(type) > before; }, seconds);
}

int StageRun::Count(PlimboEventType type) const {
    return static_cast<int>(std::ranges::count(events, type));
}

std::vector<PlimboEventType> StageRun::Only(const std::vector<PlimboEventType>& types) const {
    std::vector<PlimboEventType> kept = events;
    std::erase_if(kept, [&](PlimboEventType type) { return std::ranges::count(types, type) == 0; });
    return kept;
}

GameModeBase& StageRun::mode() const {
    return *engine::Scene::FindComponent<GameModeBase>();
}

CarActor& StageRun::car() const {
    return *mode().ctlCar;
}

Vec3 StageRun::carPosition() const {
    return car().object().position();
}

void StageRun::OnLogged(const std::string& event) {
    constexpr std::string_view Vibration = "haptic ";
    if (event.starts_with(Vibration)) vibrations.push_back(event.substr(Vibration.size()));
}
