// The outcome of work that ends later: a result or an error. This is a handle: whoever does the work keeps one copy
// and settles it, callers wait on theirs. Main thread only.
//
//     Async<std::string> page = Fetch(address);
//     co_await page.Await();  // in a routine; an error of the work is thrown here
//     Show(page.result());
#pragma once

#include "engine/base/Delegate.h"
#include "engine/time/Routine.h"

#include <optional>
#include <variant>

namespace engine {

template <class T = std::monostate>
class Async {
public:
    // The first of these two settles it; later calls do nothing.
    void Complete(T result = {}) const { Settle(std::move(result), nullptr); }
    void Fail(std::exception_ptr error) const { Settle(std::nullopt, error); }

    bool isDone() const { return state_->result || state_->error; }
    /// Null unless the work has failed.
    std::exception_ptr error() const { return state_->error; }
    /// Throws the work's error, and `std::bad_optional_access` while it goes on.
    const T& result() const {
        if (state_->error) std::rethrow_exception(state_->error);
        return state_->result.value();
    }

    /// Called when it is settled; at once when it is already.
    void Then(Delegate<void(const Async&)> listener) const {
        if (isDone()) {
            Guarded(listener, *this);
        } else {
            state_->listeners.Add(std::move(listener));
        }
    }
    Routine Await() const { return WaitFor(*this); }

private:
    struct State {
        std::optional<T> result;
        std::exception_ptr error;
        Listeners<const Async&> listeners;
    };

    static Routine WaitFor(Async work) {
        while (!work.isDone()) co_await NextFrame();
        work.result();
    }

    void Settle(std::optional<T> result, std::exception_ptr error) const {
        if (isDone()) return;
        state_->result = std::move(result);
        state_->error = error;
        std::exchange(state_->listeners, {}).Notify(Async(*this));  // a listener may drop this handle
    }

    std::shared_ptr<State> state_ = std::make_shared<State>();
};

}  // namespace engine
