// One run of a stage with the pilot at the wheel, and what came of it.
#pragma once

#include "driver/Pilot.h"
#include "engine/Frame.h"

/// Plain bytes, so that it can come from another process.
struct Outcome {
    NESTED_NAMED_ENUM(End, crashed, stuck, failed, cleared);

    bool isCleared() const { return end == End::cleared; }

    End end = End::crashed;
    float seconds = 0;
    int score = 0;
    int stars = 0;
    bool wonMission = false;
    int coins = 0;
    int taps = 0;
    int bites = 0;       // of what chases the car
    int fevers = 0;      // that were charged; a driver who may not use them charges one at most
    int complaints = 0;  // lines in the log

    std::array<char, 1 << 14> recording{};  // a race's ghost text, up to a zero

    Place lastAt;
    std::optional<Place> firstHurtAt;
    std::array<Place, 8> diedAt{};  // or was thrown back from, into a fall
    int deaths = 0;
};

class Ride : public engine::Tracked {
public:
    /// Begins the session's game, and runs it until the countdown. In a race the driver is alone, or meets whom the
    /// server chooses. The driver chooses the car and the coach; any other with the same can then drive.
    Ride(Route route, const Driver& driver, bool withRivals = false);

    /// To the clear or the failure; an offer to revive is one. `runFrame` may look at the frame that it runs.
    Outcome Drive(const Driver& driver, std::uint64_t seed, const std::function<void()>& runFrame = engine::RunFrame);

    const Pilot& pilot() const { return pilot_; }

private:
    void OnEvent(const EventBase& event);
    void EndAs(Outcome::End end);
    void NoteDeath();
    void KeepRecording();

    Pilot pilot_;
    Outcome outcome_;
    std::optional<Place> hitAt_;  // the latest since the last death
    bool isCountingDown_ = false;
    bool hasEnded_ = false;
};
