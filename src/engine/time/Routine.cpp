/*
 * Runs nested coroutines as one explicit stack of handles. A co_await leaves either a wait or an
 * inner routine in the promise and suspends; AdvanceAbove then stops at the wait or pushes the
 * inner routine and resumes that. When a routine ends, its error moves to the one below, where
 * await_resume throws it.
 */
#include "engine/time/Routine.h"

#include <stdexcept>

namespace engine {

Wait NextFrame() {
    return Frames(1);
}

Wait Frames(int count) {
    return Wait(Wait::Kind::frames, count);
}

Wait Seconds(double seconds, Clock clock) {
    return Wait(Wait::Kind::seconds, seconds, clock);
}

Wait Until(std::function<bool()> condition) {
    Wait wait(Wait::Kind::condition);
    wait.condition = std::move(condition);
    return wait;
}

Wait EndOfFrame() {
    return Wait(Wait::Kind::endOfFrame);
}

Routine& Routine::operator=(Routine&& other) noexcept {
    // The old coroutines are destroyed on return, when the new stack is already in place.
    Routine old(std::move(*this));
    stack_ = std::exchange(other.stack_, {});
    return *this;
}

Routine::~Routine() {
    while (!stack_.empty()) Pop();
}

bool Routine::Advance() {
    return AdvanceAbove(0);
}

bool Routine::AdvanceInner() {
    return AdvanceAbove(1);
}

bool Routine::AdvanceAbove(size_t depth) {
    while (stack_.size() > depth) {
        Handle top = stack_.back();
        top.resume();
        promise_type& promise = top.promise();
        if (top.done()) {
            // Copied out first, because Pop destroys the promise.
            std::exception_ptr error = promise.error;
            Pop();
            if (error && stack_.empty()) std::rethrow_exception(error);
            if (error) stack_.back().promise().error = error;
        } else if (!promise.inner.stack_.empty()) {
            // An inner routine that was advanced earlier may bring several handles; their order
            // keeps the innermost last.
            for (Handle inner : std::exchange(promise.inner.stack_, {})) stack_.push_back(inner);
        } else {
            return true;
        }
    }
    return false;
}

const Wait& Routine::current() const {
    if (stack_.empty()) throw std::logic_error("the routine has ended");
    return stack_.back().promise().wait;
}

void Routine::Pop() {
    Handle top = stack_.back();
    stack_.pop_back();
    top.destroy();
}

void Routine::promise_type::Resumption::await_resume() const {
    if (promise.error) std::rethrow_exception(std::exchange(promise.error, nullptr));
}

Routine Routine::promise_type::get_return_object() {
    Routine routine;
    routine.stack_.push_back(Handle::from_promise(*this));
    return routine;
}

std::suspend_always Routine::promise_type::await_transform(const Wait& next) {
    wait = next;
    return {};
}

Routine::promise_type::Resumption Routine::promise_type::await_transform(Routine&& routine) {
    // An empty inner routine pushes nothing, so AdvanceAbove stops at this wait; without it the
    // previous one would be repeated.
    wait = NextFrame();  // what waiting for a routine that has ended comes to
    inner = std::move(routine);
    return {{}, *this};
}

}  // namespace engine
