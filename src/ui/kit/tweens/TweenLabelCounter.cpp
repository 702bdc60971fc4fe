/*
 * Turns the tween's share into a whole number and writes it to the label. `Begin` and `SetValue`
 * set the ends and `currentCount_`, `Apply` moves that along, and the next count can start from
 * it.
 */
#include "ui/kit/tweens/TweenLabelCounter.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"

#include <cmath>

namespace Zelkin {

Ref<TweenLabelCounter> TweenLabelCounter::Begin(Object& object, float duration, int from, int to) {
    const Ref<TweenLabelCounter> counter = Tweener::Begin<TweenLabelCounter>(object, duration);
    counter->from = counter->currentCount_ = from;
    counter->to = to;
    if (duration <= 0) counter->StopAt(1);
    return counter;
}

Ref<TweenLabelCounter> TweenLabelCounter::Begin(Object& object, float duration, int to) {
    return Begin(object, duration, object.GetOrAdd<TweenLabelCounter>()->currentCount_, to);
}

void TweenLabelCounter::SetValue(int v, bool withTween) {
    if (withTween) {
        Begin(object(), DurationFor(v), currentCount_, v);
    } else {
        factor = 1;
        from = to = currentCount_ = v;
    }
}

void TweenLabelCounter::SetValue(int start, int goal, bool withTween) {
    // Set first, since the second call counts, and measures its duration, from `currentCount_`.
    SetValue(start, false);
    SetValue(goal, withTween);
}

void TweenLabelCounter::IncrCount(float amount) {
    if (factor < 1) factor = duration > 0 ? engine::Clamp01(factor + amount / duration) : 1;
}

void TweenLabelCounter::Apply(float share) {
    // No finer than the share itself, or three tenths of 10 would be a little over 3, and round up.
    const float way = static_cast<float>(std::int64_t{to} - from) * share;
    // Rounds up: a quarter of the way from 0 to 10 is 2.5 and shows 3, from 10 to 0 it is -2.5 and
    // shows 8. The end is `to` itself, as a float may not hold a large difference exactly.
    const int count = share == 1 ? to : engine::TruncateToInt(from + std::ceil(double{way}));
    if (!uiLabel) uiLabel = object().Get<engine::Label>();
    uiLabel->SetText(TextOf(count));
    if (std::exchange(currentCount_, count) != count) onChange.Notify();
}

float TweenLabelCounter::DurationFor(int goal) const {
    if (!useDynamicDuration) return duration;
    // At 5 a step, a change of 25 takes 5 steps of 0.08 s, so 0.4 s; 100 would take 1.6 s and is
    // cut to the default 0.8.
    const std::int64_t steps = incrPerStep < 1 ? 1 : std::abs(std::int64_t(goal) - currentCount_) / incrPerStep;
    float seconds = steps * stepDuration;
    if (durationMin > 0) seconds = std::max(seconds, durationMin);
    if (durationMax > 0) seconds = std::min(seconds, durationMax);
    return seconds;
}

std::string TweenLabelCounter::TextOf(int count) const {
    if (format.empty()) return std::to_string(count);
    if (format.starts_with('@')) return ::Format(Localization2::Get(format), std::to_string(count));
    return ::Format(format, count);
}

}  // namespace Zelkin
