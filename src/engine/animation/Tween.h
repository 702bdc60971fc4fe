// A change over time, or a sequence of such; engine/animation/Tweens.h makes them. This is a handle: copies mean the
// same tween, it runs without one, and an empty or killed one ignores every call. A tween ends with its owner.
//
//     Tweens::Scale(coin, Vec3(0), 0.2f).SetEase(Ease::inBack).OnComplete({this, &Coin::Vanish});
#pragma once

#include "engine/animation/Ease.h"
#include "engine/base/Delegate.h"
#include "engine/time/Time.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

NAMED_ENUM(Loop, restart, yoyo,
           incremental  // each lap begins where the last one ended
);

class Tween {
public:
    static constexpr int Endless = -1;

    /// Shows the eased share of the way, on top of `laps` whole ways (incremental loops only).
    using Show = std::function<void(float share, int laps)>;

    Tween() = default;
    /// Playing; its first step comes with the loop's next call. Without an owner it lasts until the session ends.
    Tween(const Tracked* owner, float seconds, Show show);

    Tween SetEase(Ease ease) const;
    /// Before the first lap only.
    Tween SetDelay(float seconds) const;
    Tween SetLoops(int laps, Loop loop = Loop::restart) const;
    Tween SetClock(Clock clock) const;
    Tween SetTimeScale(float scale) const;
    /// For `Stop`. Several may share one.
    Tween SetName(std::string name) const;
    /// Once a run, after the update that carried exactly the end value. Replaces the one set before.
    Tween OnComplete(Action action) const;

    /// Makes `part`, as it is set up by now, run from that time of each lap. This tween grows to hold it.
    Tween Insert(float time, Tween part) const;
    Tween Append(Tween part) const;

    /// Goes on from where it is; nothing once it has completed.
    void Play() const;
    void Pause() const;
    /// With its delay, and from the start values of the first run. Also after it has completed.
    void Restart() const;
    /// Pauses at that time, counted over all laps, and shows it. No completion is called.
    void JumpTo(float time) const;
    /// For good, without completion.
    void Kill() const;

    bool isPlaying() const;
    // Seconds over all laps, without the delay.
    float elapsed() const;
    float duration() const;

    /// Kills the owner's tweens of that name, or all of them.
    static void Stop(const Tracked* owner, std::string_view name = {});
    /// The loop's call, once a frame.
    static void AdvanceAll();

private:
    struct State;
    struct All;

    std::shared_ptr<State> state_;
};

}  // namespace engine
