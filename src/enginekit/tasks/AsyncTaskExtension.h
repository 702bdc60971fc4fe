// Lets whoever listens hear when asynchronous work starts and ends, and how long it took. Work that fails passes its
// error on and reports no end.
#pragma once

#include "Common.h"
#include "engine/time/Async.h"

#include <chrono>
#include <mutex>

namespace Zelkin::AsyncTaskExtension {

/// Listeners that any thread may add and remove. One from another thread has no owner.
template <class... Args>
class LogEvent {
public:
    using Listener = Delegate<void(Args...)>;

    void Add(Listener listener) {
        std::lock_guard lock(mutex_);
        listeners_.Add(std::move(listener));
    }
    void Remove(const Listener& listener) {
        std::lock_guard lock(mutex_);
        listeners_.Remove(listener);
    }
    void Clear() {
        std::lock_guard lock(mutex_);
        listeners_.Clear();
    }
    void Notify(Args... args) {
        std::unique_lock lock(mutex_);
        Listeners<Args...> listeners = listeners_;
        lock.unlock();
        listeners.Notify(args...);
    }

private:
    std::mutex mutex_;
    Listeners<Args...> listeners_;
};

using TimeSpan = std::chrono::duration<double>;

inline constinit LogEvent<const std::string&> OnStartLog;
inline constinit LogEvent<const std::string&> OnFinishLog;
inline constinit LogEvent<const std::string&> OnStartTimeLog;
inline constinit LogEvent<const std::string&, TimeSpan> OnFinishTimeLog;

namespace internal {

template <class T>
engine::Async<T> AfterSuccess(const engine::Async<T>& task, Action report) {
    engine::Async<T> reported;
    task.Then([=](const engine::Async<T>& ended) {
        if (ended.error()) return reported.Fail(ended.error());
        report();
        reported.Complete(ended.result());
    });
    return reported;
}

}  // namespace internal

template <class T>
engine::Async<T> WithLog(const engine::Async<T>& task, const std::string& message) {
    OnStartLog.Notify(message);
    return internal::AfterSuccess(task, [message] { OnFinishLog.Notify(message); });
}

template <class T>
engine::Async<T> WithTimeLog(const engine::Async<T>& task, const std::string& message) {
    double start = engine::Time::Utc();
    OnStartTimeLog.Notify(message);
    return internal::AfterSuccess(task,
                                  [=] { OnFinishTimeLog.Notify(message, TimeSpan(engine::Time::Utc() - start)); });
}

}  // namespace Zelkin::AsyncTaskExtension

/// Has no operations.
namespace Zelkin::RxUtil {}
