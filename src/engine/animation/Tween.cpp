/*
 * Runs tweens as shared states in a list that belongs to the session. AdvanceAll gives each
 * running state its part of the frame; Advance turns that into a time, Seek splits the time into
 * laps, and ShowLap calls show and seeks the parts, which are states of the same kind. AdvanceAll
 * skips parts, as their sequence drives them. Killing only marks a state; AdvanceAll releases it
 * after its loop, when the frame's updates are done.
 */
#include "engine/animation/Tween.h"

#include "engine/base/Session.h"
#include "engine/math/Math.h"

#include <cmath>
#include <limits>
#include <utility>

namespace engine {
namespace {

constexpr double Rounding = 1e-5;  // sixty sixtieths must make a second
constexpr int MostLaps = 1000;     // in one frame; any more are skipped

// NaN becomes 0 too: no way at no speed takes no time, and somebody waits for the completion.
float AtLeastZero(float number) {
    return number > 0 ? number : 0;
}

}  // namespace

struct Tween::State {
    struct Part {
        double start;
        std::shared_ptr<State> tween;
        bool begun = false;
    };

    // An id other than 0 with an empty reference means that the owner has gone. Without an owner
    // the id is 0, and only a kill ends the tween.
    bool isOver() const { return killed || (owner.id() != 0 && !owner); }
    double total() const { return laps < 0 ? std::numeric_limits<double>::infinity() : length * laps; }

    void Advance(double seconds) {
        double wanted = time + seconds;
        // Still in the delay, so nothing is shown. What a frame has left after the delay counts
        // for the first lap: from -0.25, a step of 0.5 shows 0.25.
        if (wanted < 0) {
            time = wanted;
        } else if (!Guarded(&State::Seek, this, wanted, 0, true)) {
            killed = true;  // or it would fail again in every frame
        }
    }

    /// The game runs inside this, and may kill, restart or move the tween; `run` tells.
    void Seek(double wanted, int outerLaps, bool aloud) {
        unsigned myRun = run;
        bool atEnd = wanted >= total() - Rounding;
        time = atEnd ? total() : wanted;

        // The end belongs to the last lap, not to one after it: with three laps of 2 seconds, 5
        // lies 1 second into lap 2, and 6 is the whole of lap 2.
        int newLap = atEnd ? laps - 1 : length > 0 ? TruncateToInt(time / length) : 0;
        lap = std::max(lap, newLap - MostLaps);
        for (; lap < newLap && !parts.empty(); ++lap) {  // no part misses its end, however long the frame
            ShowLap(lap, length, outerLaps, aloud);
            if (run != myRun || isOver()) return;
            // A yoyo needs no rewind here, as its next lap starts from the end and takes the parts
            // back on its way.
            if (loop != Loop::yoyo) RewindPartsAfter(-1, outerLaps);
        }
        if (newLap < lap) RewindPartsAfter(-1, outerLaps);
        lap = newLap;
        ShowLap(lap, atEnd ? length : time - lap * length, outerLaps, aloud);
        if (run != myRun || isOver()) return;

        if (!aloud) {
            // A silent seek can take completion back but not bring it, so Play after a JumpTo to
            // the end still calls onComplete in the next update.
            completed &= atEnd;
        } else if (!std::exchange(completed, atEnd) && atEnd) {
            playing = false;
            Guarded(onComplete);
        }
    }

    void ShowLap(int number, double into, int outerLaps, bool aloud) {
        float progress = length > 0 ? static_cast<float>(into / length) : 1;
        if (loop == Loop::yoyo && number % 2 == 1) progress = 1 - progress;
        float share = Eased(ease, progress);
        int wholeWays = outerLaps + (loop == Loop::incremental ? number : 0);
        if (show && !isOver()) show(share, wholeWays);

        unsigned myRun = run;
        // The parts follow the eased time: a sequence of 4 seconds at a share of 0.25 stands at 1.
        // An ease that swings below 0 holds them at the start.
        double now = std::max(share, 0.f) * length;
        RewindPartsAfter(now + Rounding, wholeWays);
        for (size_t i = 0; i < parts.size() && parts[i].start <= now + Rounding && run == myRun && !isOver(); ++i) {
            State& part = *parts[i].tween;
            double partTime = std::max(now - parts[i].start, 0.0);
            // A part that has completed is left alone while the time stays past its end, so it
            // does not overwrite what others do to the same object.
            bool rests = std::exchange(parts[i].begun, true) && part.completed && partTime >= part.total() - Rounding;
            if (!rests) part.Seek(partTime, wholeWays, aloud);
        }
    }

    /// The last first, so that of two parts that move one thing the earlier has the last word.
    void RewindPartsAfter(double now, int wholeWays) {
        for (size_t i = parts.size(); i-- > 0 && parts[i].start > now;) {
            if (!std::exchange(parts[i].begun, false)) continue;
            parts[i].tween->Seek(0, wholeWays, false);
            // A part without length is at its end even at 0 and would stay completed; its callback
            // would then be missing from the next lap.
            parts[i].tween->completed = false;
        }
    }

    /// A callback may hold a handle to its own tween, which would keep both for ever.
    void Release() {
        killed = true;
        show = nullptr;
        onComplete = nullptr;
        for (const Part& part : std::exchange(parts, {})) part.tween->Release();
    }

    Ref<const Tracked> owner;
    double length = 0;  // of one lap
    Show show;
    std::vector<Part> parts;  // by start
    std::string name;
    Action onComplete;
    Ease ease = Ease::linear;
    double delay = 0;
    int laps = 1;
    Loop loop = Loop::restart;
    Clock clock = Clock::engine;
    float timeScale = 1;

    double time = 0;  // below 0 during the delay
    int lap = 0;
    unsigned run = 0;
    bool playing = true;
    bool completed = false;
    bool killed = false;
    bool isPart = false;
};

struct Tween::All {
    ~All() {
        for (const auto& tween : list) tween->Release();
    }

    std::vector<std::shared_ptr<State>> list;
};

Tween::Tween(const Tracked* owner, float seconds, Show show)
    : state_(std::make_shared<State>(State{owner, AtLeastZero(seconds), std::move(show)})) {
    PerSession<All>().list.push_back(state_);
}

Tween Tween::SetEase(Ease ease) const {
    if (state_) state_->ease = ease;
    return *this;
}

Tween Tween::SetDelay(float seconds) const {
    if (!state_) return *this;
    state_->delay = AtLeastZero(seconds);
    // Once the first lap has begun, a new delay waits for a Restart.
    if (state_->time <= 0) state_->time = -state_->delay;
    return *this;
}

Tween Tween::SetLoops(int laps, Loop loop) const {
    if (!state_) return *this;
    state_->laps = laps == 0 ? 1 : laps;
    state_->loop = loop;
    return *this;
}

Tween Tween::SetClock(Clock clock) const {
    if (state_) state_->clock = clock;
    return *this;
}

Tween Tween::SetTimeScale(float scale) const {
    if (state_) state_->timeScale = AtLeastZero(scale);
    return *this;
}

Tween Tween::SetName(std::string name) const {
    if (state_) state_->name = std::move(name);
    return *this;
}

Tween Tween::OnComplete(Action action) const {
    if (state_ && !state_->killed) state_->onComplete = std::move(action);
    return *this;
}

Tween Tween::Insert(float time, Tween part) const {
    if (!state_ || !part.state_) return *this;
    State& inner = *part.state_;
    if (inner.laps < 0 || inner.isPart || part.state_ == state_) {
        throw std::logic_error("a part of a sequence must have an end, and be in no other");
    }
    inner.isPart = true;
    // The part's delay goes into its start: inserted at 1, with a delay of 0.5 and two laps of 2
    // seconds, it starts at 1.5 and the sequence lasts at least 5.5.
    double start = AtLeastZero(time) + inner.delay;
    auto place = std::ranges::upper_bound(state_->parts, start, {}, &State::Part::start);
    state_->parts.insert(place, {start, part.state_});
    state_->length = std::max(state_->length, start + inner.total());
    return *this;
}

Tween Tween::Append(Tween part) const {
    return Insert(state_ ? static_cast<float>(state_->length) : 0, std::move(part));
}

void Tween::Play() const {
    if (state_) state_->playing = !state_->completed;
}

void Tween::Pause() const {
    if (state_) state_->playing = false;
}

void Tween::Restart() const {
    if (!state_ || state_->isOver()) return;
    // This call may come from a callback inside Seek. The changed number makes that Seek stop
    // before it writes its lap and completion over the new ones.
    ++state_->run;
    state_->RewindPartsAfter(-1, 0);
    state_->time = -state_->delay;
    state_->lap = 0;
    state_->completed = false;
    state_->playing = true;
}

void Tween::JumpTo(float time) const {
    if (!state_ || state_->isOver()) return;
    ++state_->run;
    state_->playing = false;
    std::shared_ptr(state_)->Seek(AtLeastZero(time), 0, false);  // an update may overwrite this handle
}

void Tween::Kill() const {
    if (state_) state_->killed = true;
}

bool Tween::isPlaying() const {
    return state_ && state_->playing && !state_->isOver();
}

float Tween::elapsed() const {
    return state_ ? static_cast<float>(std::max(state_->time, 0.0)) : 0;
}

float Tween::duration() const {
    return state_ ? static_cast<float>(state_->total()) : 0;
}

void Tween::Stop(const Tracked* owner, std::string_view name) {
    for (const auto& tween : PerSession<All>().list) {
        // A null owner matches the tweens without one, whose id is 0 too.
        if (tween->owner.id() == (owner ? owner->id() : 0) && (name.empty() || tween->name == name))
            tween->killed = true;
    }
}

void Tween::AdvanceAll() {
    auto& list = PerSession<All>().list;
    for (size_t i = 0, count = list.size(); i < count; ++i) {  // those that callbacks add begin in the next frame
        // Refers to the state and not to the list's element, since a callback may add a tween and
        // so move the elements.
        State& tween = *list[i];
        if (!tween.playing || tween.isPart || tween.isOver()) continue;
        double seconds = Time::Delta(tween.clock) * tween.timeScale;
        if (seconds > 0) tween.Advance(seconds);
    }
    std::erase_if(list, [](const std::shared_ptr<State>& tween) {
        if (tween->isOver()) tween->Release();
        // A count of 1 leaves just the list: nobody can then resume a paused or completed tween,
        // and a part has no sequence left to drive it.
        bool canRunAgain = tween.use_count() > 1 || (tween->playing && !tween->isPart);
        return tween->killed || !canRunAgain;
    });
}

}  // namespace engine
