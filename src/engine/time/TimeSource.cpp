#include "engine/time/TimeSource.h"

#include <algorithm>
#include <thread>

namespace engine {
namespace {

// Motion has no sub-steps: after a stall the world slows down rather than leaping through a sign.
constexpr double LongestStep = 1.0 / 20;

}  // namespace

TimeSource::Step VirtualTime::NextFrame() {
    utc += step;
    return {step, step};
}

TimeSource::Step SystemTime::NextFrame() {
    std::this_thread::sleep_until(due_);
    Moment now = std::chrono::steady_clock::now();
    due_ = std::max(due_ + interval_, now);
    double real = (now - lastFrame_).count();
    lastFrame_ = now;
    return {real, std::min(real, LongestStep)};
}

double SystemTime::Utc() const {
    return Seconds(std::chrono::system_clock::now().time_since_epoch()).count();
}

}  // namespace engine
