#include "engine/time/TimeSource.h"

#include <time.h>

#include <algorithm>
#include <thread>

namespace engine {
namespace {

// Motion has no sub-steps: after a stall the world slows down rather than leaping through a sign.
constexpr double LongestStep = 1.0 / 20;

/// Seconds, those included in which the machine slept.
double SinceItsStart() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

}  // namespace

TimeSource::Step VirtualTime::NextFrame() {
    utc += step;
    return {step, step};
}

SystemTime::SystemTime(double framesPerSecond) : interval_(1 / framesPerSecond), lastFrame_(SinceItsStart()) {}

TimeSource::Step SystemTime::NextFrame() {
    std::this_thread::sleep_until(due_);
    due_ = std::max<Moment>(due_ + interval_, std::chrono::steady_clock::now());
    const double now = SinceItsStart(), real = now - std::exchange(lastFrame_, now);
    return {real, std::min(real, LongestStep)};
}

double SystemTime::Utc() const {
    return Seconds(std::chrono::system_clock::now().time_since_epoch()).count();
}

}  // namespace engine
