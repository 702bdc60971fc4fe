/*
 * Plays one stage from its entry to its end and gathers an Outcome on the way. The constructor
 * enters the stage and runs frames until GAME_READY; Drive then seats the driver and runs frames
 * until an event has ended the run or its time is up. Both wait on flags that OnEvent sets while a
 * frame runs. Nothing resets the outcome, so each run needs a Ride of its own.
 */
#include "driver/Ride.h"

#include "constants/PopupType.h"
#include "core/numbers/MathUtil.h"
#include "driver/shortcut/Shortcut.h"
#include "engine/platform/App.h"
#include "engine/time/Time.h"
#include "model/events/EventWatch.h"
#include "model/events/Payloads.h"
#include "play/Game.h"
#include "server/rules/RewardNote.h"

namespace {

constexpr int Chasers = 800;           // their gid
constexpr double LongestLoading = 30;  // seconds

// False when it has not come true within that many seconds of the engine's clock, or the window has been closed.
bool RunUntil(const bool& isDone, double seconds, const std::function<void()>& runFrame) {
    // The flag comes by reference, because it is an event handler that flips it in the middle of a
    // frame.
    const double end = engine::Time::Now() + seconds;
    while (!isDone && engine::Time::Now() < end && !engine::App::Get().isQuitting) runFrame();
    return isDone;
}

bool IsReviveOffer(const EventBase& opening) {
    // The cast to a reference throws std::bad_cast for another class of event, so ask this of
    // OPEN_POPUP alone.
    return dynamic_cast<const EUIEvent&>(opening).popupType == TYPE_POPUP::gameRollbackConfirm;
}

}  // namespace

Ride::Ride(Route route, const Driver& driver, bool withRivals) : pilot_(std::move(route)) {
    EventWatch::Get().onEvent.Add({this, &Ride::OnEvent});
    Log::PrintFrom(Log::Level::exception);
    Log::AddHook([self = Ref<Ride>(this)](Log::Level level, const std::string& line) {
        if (!self || level == Log::Level::info || IsRewardNote(line)) return;
        if (level != Log::Level::exception) fmt::print(stderr, "{}\n", line);
        ++self->outcome_.complaints;
    });
    pilot_.route().OfferItsMap();
    Shortcut::SignIn();
    StageEntry entry{.stage = pilot_.route().id, .car = driver.car, .pet = driver.pet, .isReplay = !driver.isCoached};
    // An empty but present value means nobody, while an absent one leaves the choice to the
    // server.
    if (!withRivals) entry.rivals.emplace();
    Shortcut::Enter(entry);
    if (!RunUntil(isCountingDown_, LongestLoading, Shortcut::RunFrameOfLoading)) {
        throw std::runtime_error(fmt::format("stage {} does not begin", entry.stage));
    }
}

Outcome Ride::Drive(const Driver& driver, std::uint64_t seed, const std::function<void()>& runFrame) {
    // Seeded after the loading, so that the numbers drawn there cannot shift the run that belongs
    // to a seed.
    engine::Random::Global() = engine::Random(seed);
    Zelkin::MathUtil::Seed(seed);
    pilot_.Seat(driver, seed);

    // Stands unless EndAs overwrites it, which is how a run that exceeds its time is told from one
    // that ended.
    outcome_.end = Outcome::End::stuck;
    // A par of 40 seconds allows 60 + 5 * 40 = 260.
    RunUntil(hasEnded_, 60 + 5 * pilot_.route().parSeconds, [&] { pilot_.Steer(), runFrame(); });
    outcome_.lastAt = pilot_.place();
    outcome_.taps = pilot_.taps();
    outcome_.fevers = pilot_.feversCharged();
    if (!outcome_.isCleared()) return outcome_;
    outcome_.seconds = Game.result->time;
    outcome_.score = Game.result->score();
    outcome_.coins = Game.result->coin;
    outcome_.stars = Game.result->star;
    outcome_.wonMission = Game.result->mission == "1";
    KeepRecording();
    return outcome_;
}

void Ride::OnEvent(const EventBase& event) {
    // The first ending counts: a failure that follows a revive offer would otherwise be noted as a
    // second death.
    if (hasEnded_) return;
    switch (event.type) {
        using enum PlimboEventType;
        case GAME_READY: isCountingDown_ = true; break;
        case BATTERY_DAMAGE: outcome_.firstHurtAt = outcome_.firstHurtAt.value_or(pilot_.place()); break;
        case HIT_OBSTACLE:
            outcome_.bites += dynamic_cast<const EHitObstacleEvent&>(event).gid == Chasers;
            hitAt_ = pilot_.place();
            break;
        case BATTERY_REVIVE: NoteDeath(); break;
        case INGAME_CLEAR: EndAs(Outcome::End::cleared); break;
        case INGAME_FAIL: EndAs(Outcome::End::failed); break;
        case OPEN_POPUP:
            if (IsReviveOffer(event)) EndAs(Outcome::End::failed);
            break;
        default: break;
    }
}

void Ride::EndAs(Outcome::End end) {
    if (end == Outcome::End::failed) NoteDeath();
    outcome_.end = end;
    hasEnded_ = true;
}

void Ride::KeepRecording() {
    const std::string& ghost = Game.result->ghost;
    // At least one zero has to remain as the end of the text, so of the 16384 bytes it may fill
    // 16383.
    if (ghost.size() >= outcome_.recording.size()) throw std::length_error("the recording of a race is too long");
    std::ranges::copy(ghost, outcome_.recording.begin());
}

void Ride::NoteDeath() {
    const auto hit = std::exchange(hitAt_, std::nullopt);
    // Once the eight places are taken, further deaths go uncounted, so `deaths` is always a valid
    // length for `diedAt`.
    if (outcome_.deaths == std::ssize(outcome_.diedAt)) return;
    const Place place = pilot_.place();
    // Hit at 52 and dead at 50 gives -2: the obstacle at 52 is to blame. Dead at 53, the place of
    // death itself counts.
    const bool wasThrownBack = hit && pilot_.route().Way(place.way).Distance(hit->along, place.along) < 0;
    outcome_.diedAt[outcome_.deaths++] = wasThrownBack ? *hit : place;
}
