// Where time comes from: the system's clock when a person plays, a virtual one for tests, pictures and headless runs.
#pragma once

#include <chrono>

namespace engine {

class TimeSource {
public:
    struct Step {
        double real;       // seconds since the last frame
        double simulated;  // how many of them the world is to move
    };

    virtual ~TimeSource() = default;
    virtual Step NextFrame() = 0;
    virtual double Utc() const = 0;
};

/// Every frame lasts `step` seconds and nobody waits for them.
class VirtualTime : public TimeSource {
public:
    explicit VirtualTime(double step = 1.0 / 60) : step(step) {}

    Step NextFrame() override;
    double Utc() const override { return utc; }

    double step;
    double utc = 1767268800;  // noon of Thursday, 1 January 2026
};

/// Sleeps so that frames come no faster than the given rate.
class SystemTime : public TimeSource {
public:
    explicit SystemTime(double framesPerSecond = 60);

    Step NextFrame() override;
    double Utc() const override;

private:
    using Seconds = std::chrono::duration<double>;
    using Moment = std::chrono::time_point<std::chrono::steady_clock, Seconds>;

    Seconds interval_;
    Moment due_ = std::chrono::steady_clock::now();
    double lastFrame_;  // by a clock that runs while the machine sleeps
};

}  // namespace engine
