// A tweener that counts a label's number from one value to another.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"
#include "engine/ui/Tweener.h"

namespace Zelkin {

class TweenLabelCounter : public engine::Tweener {
public:
    /// Without a duration, the end shows at once.
    static Ref<TweenLabelCounter> Begin(Object& object, float duration, int from, int to);
    /// From the number last shown.
    static Ref<TweenLabelCounter> Begin(Object& object, float duration, int to);

    /// Without the tween only the count is set: the label keeps its text.
    void SetValue(int v, bool withTween = true);
    void SetValue(int from, int to, bool withTween = true);
    /// Skips so many seconds of the count.
    void IncrCount(float amount);

    /// The share of the count that is done, not the number. It is written as `factor`.
    float value() const { return factor; }
    int currentCount() const { return currentCount_; }

    /// It may have ended before its object was first active.
    void OnCreated() override { currentCount_ = factor < 1 ? from : to; }

    static void Describe(auto& d) {
        Tweener::Describe(d);
        d.Field("from", &TweenLabelCounter::from);
        d.Field("to", &TweenLabelCounter::to);
        d.Field("uiLabel", &TweenLabelCounter::uiLabel);
        d.Field("format", &TweenLabelCounter::format);
        d.Field("useDynamicDuration", &TweenLabelCounter::useDynamicDuration);
        d.Field("stepDuration", &TweenLabelCounter::stepDuration);
        d.Field("incrPerStep", &TweenLabelCounter::incrPerStep);
        d.Field("durationMin", &TweenLabelCounter::durationMin);
        d.Field("durationMax", &TweenLabelCounter::durationMax);
        d.Field("onChange", &TweenLabelCounter::onChange);
    }

    int from = 0, to = 0;
    Ref<engine::Label> uiLabel;  // its object's own unless given
    std::string format;          // "{0:N0}"; or a text's "@KEY", which gets the plain digits

    bool useDynamicDuration = false;  // `SetValue` takes longer for a larger change:
    float stepDuration = 0.08f;       // so many seconds
    int incrPerStep = 1;              // for so much,
    float durationMin = 0.3f;         // within these bounds; 0 is none
    float durationMax = 0.8f;

    engine::CallList onChange;  // of the number shown

protected:
    void Apply(float share) override;

private:
    float DurationFor(int goal) const;
    std::string TextOf(int count) const;

    int currentCount_ = 0;
};

}  // namespace Zelkin
