/*
 * Moves the tweeners in a roster that they join when enabled and leave when disabled. StepAll
 * gives each running one the frame's time; Step turns it into a new factor, and Sample clamps,
 * eases and hands it to the subclass's Apply.
 */
#include "engine/ui/Tweener.h"

#include "engine/base/Scratch.h"
#include "engine/object/Roster.h"
#include "engine/time/Time.h"

namespace engine {
namespace {

// A finished step switches its tweener off, which takes it off the roster, so StepAll walks a
// copy.
Scratch<Ref<Tweener>> Playing() {
    return Scratch<Ref<Tweener>>(Roster<Tweener>::All());
}

}  // namespace

void Tweener::PlayForward() {
    isReversed_ = false;
    SetEnabled(true);
}

void Tweener::PlayReverse() {
    isReversed_ = true;
    SetEnabled(true);
}

void Tweener::ResetToBeginning() {
    isReversed_ = false;
    waited_ = 0;
    Sample(0);
}

void Tweener::StopAt(float goal) {
    SetEnabled(false);
    isReversed_ = false;
    waited_ = 0;
    Sample(goal);
}

void Tweener::Sample(float newFactor) {
    factor = Clamp01(newFactor);
    Apply(Eased(ease, factor));
}

void Tweener::StepAll() {
    const Scratch<Ref<Tweener>> playing = Playing();
    for (const Ref<Tweener>& each : playing) {
        if (each && each->isRunning()) Guarded(&Tweener::Step, *each, Time::Delta());
    }
    // What a report has started begins in the next frame, but must not be drawn out of place in this one.
    for (const Ref<Tweener>& each : Playing()) {
        // The binary search relies on the roster being in ascending order of id.
        const bool isNew = !std::ranges::binary_search(playing, each.id(), {}, &Ref<Tweener>::id);
        if (each && isNew) Guarded(&Tweener::Sample, *each, each->factor);
    }
}

void Tweener::OnEnabled() {
    Roster<Tweener>::Join(*this);
}

void Tweener::OnDisabled() {
    Roster<Tweener>::Leave(*this);
}

void Tweener::Step(float seconds) {
    if (!isReversed_ && factor <= 0 && waited_ < delay) {
        waited_ += seconds;
        if (waited_ < delay) return Sample(0);
        // Time beyond the delay counts as movement: with a delay of 0.5, 0.49 waited and a frame
        // of 0.03, 0.02 remains.
        seconds = waited_ - delay;
    }
    const float moved = factor + (isReversed_ ? -1 : 1) * (duration > 0 ? seconds / duration : 1);
    constexpr float rounding = 1e-5f;  // of the sum: thirty steps of a thirtieth are the whole way
    if (isReversed_ ? moved > rounding : moved < 1 - rounding) return Sample(moved);

    if (style == Style::loop) return Sample(Repeat(moved, 1));
    if (style == Style::pingPong) {
        isReversed_ = !isReversed_;
        // Folds an overshoot back: 1.1 becomes 0.9, and -0.1 becomes 0.1.
        return Sample(1 - std::abs(Repeat(moved, 2) - 1));
    }
    // Stopping comes before the report, so a receiver can start this tweener again without having
    // it switched off afterwards.
    StopAt(isReversed_ ? 0 : 1);
    onFinished.Notify();
}

}  // namespace engine
