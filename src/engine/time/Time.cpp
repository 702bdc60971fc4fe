/*
 * Keeps the session's clocks and moves them together once a frame. BeginFrame asks the source for
 * real and simulated seconds, stores them as steps and adds to each clock's total. Delta and Now
 * read that same state, so their answers fit together within a frame.
 */
#include "engine/time/Time.h"

#include "engine/base/Session.h"

#include <algorithm>
#include <array>

namespace engine::Time {
namespace {

struct State {
    std::unique_ptr<TimeSource> source = std::make_unique<VirtualTime>();
    std::int64_t frame = 0;
    double realStep = 0;
    double engineStep = 0;
    std::array<double, 4> now{};  // by clock
    float scale = 1;
    float playScale = 1;
    bool playHeld = false;

    // The play scale and the hold are applied on reading, so they change Delta at once, while Now
    // keeps its total until the next BeginFrame.
    double Step(Clock clock) const {
        if (clock == Clock::engine) return engineStep;
        if (clock == Clock::real) return realStep;
        return clock == Clock::game && playHeld ? 0 : engineStep * playScale;
    }
};

State& Clocks() {
    return PerSession<State>();
}

}  // namespace

float Delta(Clock clock) {
    return static_cast<float>(Clocks().Step(clock));
}

double Now(Clock clock) {
    return Clocks().now[static_cast<size_t>(clock)];
}

std::int64_t Frame() {
    return Clocks().frame;
}

double Utc() {
    return Clocks().source->Utc();
}

void SetScale(float scale) {
    Clocks().scale = std::max(scale, 0.f);
}

float Scale() {
    return Clocks().scale;
}

void SetPlayScale(float scale) {
    Clocks().playScale = scale;
}

float PlayScale() {
    return Clocks().playScale;
}

void HoldPlay(bool held) {
    Clocks().playHeld = held;
}

void Use(std::unique_ptr<TimeSource> source) {
    Clocks().source = std::move(source);
}

void BeginFrame() {
    State& clocks = Clocks();
    auto [real, simulated] = clocks.source->NextFrame();
    ++clocks.frame;
    clocks.realStep = real;
    clocks.engineStep = simulated * clocks.scale;
    // Both steps must be set before this. With 0.02 simulated seconds, scale 0.5 and play scale 2,
    // engine moves by 0.01 and play by 0.02.
    for (size_t clock = 0; clock < clocks.now.size(); ++clock) clocks.now[clock] += clocks.Step(Clock(clock));
}

}  // namespace engine::Time
