// Work that spans frames, written as a coroutine:
//
//     Routine Door::Open(float delay) {
//         co_await Seconds(delay);
//         co_await Swing();  // another routine
//     }
//
// Start one with `Component::StartRoutine` or `Routines::Start`. Take arguments by value and never make a capturing
// lambda a routine. g++ 12 destroys an aggregate or a lambda that holds a string twice when it is built inside a
// `co_await` expression: give it a name first.
#pragma once

#include "engine/time/Time.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <utility>
#include <vector>

namespace engine {

/// What a routine waits for. It carries no deadline, so one wait can serve many routines.
struct Wait {
    enum class Kind { frames, seconds, condition, endOfFrame };

    Wait(Kind kind = Kind::frames, double amount = 1, Clock clock = Clock::engine)
        : kind(kind), amount(amount), clock(clock) {}

    Kind kind;
    double amount;
    Clock clock;
    std::function<bool()> condition;
};

Wait NextFrame();
/// `Frames(3)` ends in the third frame after this one.
Wait Frames(int count);
/// At least until the next frame.
Wait Seconds(double seconds, Clock clock = Clock::engine);
/// Asks once a frame, from the next frame on.
Wait Until(std::function<bool()> condition);
/// After this frame is drawn; after the next one when that has happened already.
Wait EndOfFrame();

class [[nodiscard]] Routine {
public:
    struct promise_type;

    Routine() = default;  // has ended
    Routine(Routine&& other) noexcept : stack_(std::exchange(other.stack_, {})) {}
    Routine& operator=(Routine&& other) noexcept;
    ~Routine();

    /// Runs to the next wait; false when the routine has ended instead. An error ends it and reaches the caller.
    bool Advance();
    /// The same for the routine that this one is waiting for: false, and this one stands still, when there is none or
    /// when that one has ended. Its error waits for the next `Advance`.
    bool AdvanceInner();
    /// The wait at which the routine stands, after `Advance` gave true.
    const Wait& current() const;

private:
    using Handle = std::coroutine_handle<promise_type>;

    bool AdvanceAbove(size_t depth);
    void Pop();

    // The routine and those it is waiting for, innermost last. Resuming them from here, not from one another, keeps
    // the machine's stack flat.
    std::vector<Handle> stack_;
};

struct Routine::promise_type {
    struct Resumption : std::suspend_always {
        promise_type& promise;
        void await_resume() const;  // passes on the error of an inner routine
    };

    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    std::suspend_always await_transform(const Wait& next);
    Resumption await_transform(Routine&& routine);

    Wait wait;
    Routine inner;
    std::exception_ptr error;
};

}  // namespace engine
