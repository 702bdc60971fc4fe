// Timers that their owner advances with its frame time. All spans are seconds, and one has passed only when it is
// exceeded.
#pragma once

namespace Zelkin {

class TimerBase {
public:
    explicit TimerBase(float delay) : delay_(delay) {}
    virtual ~TimerBase() = default;

    /// Also leaves pause and end.
    virtual void Reset();
    /// True when the timer fires in this update.
    virtual bool Update(float deltaTime) = 0;

    void Pause() { isPause_ = true; }
    void Resume() { isPause_ = false; }
    void Kill() { isOver_ = true; }

    /// Of the delay.
    float remain() const;
    bool isOver() const { return isOver_; }
    bool isPause() const { return isPause_; }

protected:
    /// Counts the time unless the timer is paused or over; true when it did and the delay has passed.
    bool PassDelay(float deltaTime);

private:
    float delay_;
    float delayTimer_ = 0;
    bool isOver_ = false;
    bool isPause_ = false;
};

class OnceTimer : public TimerBase {
public:
    using TimerBase::TimerBase;

    bool Update(float deltaTime) override;
};

/// Fires in every update after the delay.
class ForeverTimer : public TimerBase {
public:
    using TimerBase::TimerBase;

    bool Update(float deltaTime) override { return PassDelay(deltaTime); }
};

/// After the delay it fires whenever `repeat` has passed; the excess is dropped.
class RepeatTimer : public TimerBase {
public:
    RepeatTimer(float delay, float repeat) : TimerBase(delay), repeat_(repeat) {}

    void Reset() override;
    bool Update(float deltaTime) override;

private:
    float repeat_;
    float repeatTimer_ = 0;
};

/// After the delay it fires in every update until `duration` has passed.
class DurationTimer : public TimerBase {
public:
    DurationTimer(float delay, float duration) : TimerBase(delay), duration_(duration) {}

    void Reset() override;
    bool Update(float deltaTime) override;

private:
    float duration_;
    float durationTimer_ = 0;
};

}  // namespace Zelkin
