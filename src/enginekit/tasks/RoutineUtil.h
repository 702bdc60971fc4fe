// What the library's routines wait for: the common spans, and waits that are asked once a frame.
//
//     co_await RoutineUtil::waitForMilliseconds100;
//     co_await RoutineUtil::WaitForNull(popup);
#pragma once

#include "Common.h"
#include "engine/time/Routine.h"

namespace engine {
class Animator;
}

namespace Zelkin::RoutineUtil {

/// A constant that stands for a wait.
struct SharedWait {
    operator engine::Wait() const { return {kind, seconds, clock}; }

    double seconds = 0;
    engine::Clock clock = engine::Clock::engine;
    engine::Wait::Kind kind = engine::Wait::Kind::seconds;
};

inline constexpr SharedWait waitForEndOfFrame{.kind = engine::Wait::Kind::endOfFrame};
inline constexpr SharedWait waitForMilliseconds50{0.05};
inline constexpr SharedWait waitForMilliseconds100{0.1};
inline constexpr SharedWait waitForMilliseconds500{0.5};
inline constexpr SharedWait waitForMilliseconds50RT{0.05, engine::Clock::real};
inline constexpr SharedWait waitForMilliseconds100RT{0.1, engine::Clock::real};
inline constexpr SharedWait waitForMilliseconds500RT{0.5, engine::Clock::real};

/// Makes a class with `keepWaiting()` a wait. A named one is asked itself, for as long as it lives; a temporary is
/// taken along.
template <class Self>
class CustomWait : public engine::Tracked {
public:
    operator engine::Wait() & {
        return engine::Until([self = Ref(static_cast<Self*>(this))] { return !self || !self->keepWaiting(); });
    }
    operator engine::Wait() && {
        return engine::Until([self = static_cast<Self&&>(*this)]() mutable { return !self.keepWaiting(); });
    }
};

/// Hands `handle` the share of the duration that has passed, each frame: 0 first and exactly 1 last.
class ExecuteForSeconds : public CustomWait<ExecuteForSeconds> {
public:
    using Handle = Delegate<void(float)>;

    ExecuteForSeconds(float duration, Handle handle) : handle_(std::move(handle)), duration_(duration) {}

    bool keepWaiting();

    // To be awaited again.
    void Reset() { elapsed_ = 0; }
    void Reset(float duration) { Reset(duration, handle_); }
    void Reset(Handle handle) { Reset(duration_, std::move(handle)); }
    void Reset(float duration, Handle handle) { *this = {duration, std::move(handle)}; }

private:
    Handle handle_;
    float elapsed_ = 0;  // seconds of engine time
    float duration_;
};

class WaitForNull : public CustomWait<WaitForNull> {
public:
    explicit WaitForNull(Ref<const engine::Tracked> target) : target(target) {}

    bool keepWaiting() const { return bool(target); }

    Ref<const engine::Tracked> target;
};

class WaitForNotNull : public CustomWait<WaitForNotNull> {
public:
    explicit WaitForNotNull(Ref<const engine::Tracked> target) : target(target) {}

    bool keepWaiting() const { return !target; }

    Ref<const engine::Tracked> target;  // to be set while the routine waits
};

/// Until the layer's present state has played to its end or given way to another.
class WaitForAnimator : public CustomWait<WaitForAnimator> {
public:
    WaitForAnimator(Ref<engine::Animator> animator, int layerNo);

    bool keepWaiting() const;

private:
    Ref<engine::Animator> animator_;
    int lastStateHash_;
    int layerNo_;
};

/// For as long as the predicate holds for what the getters give; they are called in their order.
class WaitForFunc : public CustomWait<WaitForFunc> {
public:
    template <class... Getters, std::predicate<std::invoke_result_t<Getters&>...> Predicate>
    explicit WaitForFunc(Predicate predicate, Getters... getters)
        : keepWaitingFunc_([=]() mutable {
              std::tuple<std::invoke_result_t<Getters&>...> values{getters()...};  // braces fix the order
              return std::apply(predicate, values);
          }) {}

    bool keepWaiting() const { return keepWaitingFunc_(); }

private:
    std::function<bool()> keepWaitingFunc_;
};

}  // namespace Zelkin::RoutineUtil
