// The tweeners for the value of a progress bar and of a slider. One that is switched off on its way leaves its bar at
// the goal.
#pragma once

#include "Common.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Tweener.h"

#include <algorithm>

namespace Zelkin {

template <class Self, class Bar>
class TweenBar : public engine::Tweener {
public:
    /// From where the bar stands. Without a duration, the end shows at once.
    static Ref<Self> Begin(Bar& bar, float duration, float to) {
        const float from = bar.value();  // a new tweener sets its bar back
        const Ref<Self> tween = Tweener::Begin<Self>(bar.object(), duration);
        tween->slider = &bar;
        tween->Aim(from, to);
        return tween;
    }
    /// At `speed` whole bars a second, but within 0.1 s and `maxDuration`. A negative speed shows the end at once.
    static Ref<Self> Begin(Bar& bar, float to, float speed, float maxDuration) {
        const float seconds = speed > 0 ? std::abs(to - bar.value()) / speed : maxDuration;
        return Begin(bar, speed < 0 ? 0 : std::min(std::max(seconds, 0.1f), maxDuration), to);
    }

    float value() const { return slider->value(); }
    /// Of the bar and of the tweener's factor alike.
    void SetValue(float value) {
        factor = value;
        slider->SetValue(value);
    }

    void OnCreated() override {
        if (!slider) slider = object().template Get<Bar>();
        Apply(factor < 1 ? 0 : 1);  // it may have ended before its object was first active
    }
    void OnDisabled() override {
        Tweener::OnDisabled();
        StopAt(1);
    }

    static void Describe(auto& d) {
        Tweener::Describe(d);
        d.Field("from", &TweenBar::from);
        d.Field("to", &TweenBar::to);
        d.Field("slider", &TweenBar::slider);
    }

    float from = 0, to = 0;
    Ref<Bar> slider;  // its object's own unless given

protected:
    void Aim(float start, float goal) {
        from = start;
        to = goal;
        duration > 0 ? Apply(0) : StopAt(1);
    }
    void Apply(float share) override {
        if (slider) slider->SetValue(engine::Lerp(from, to, share));
    }
};

class TweenProgressBar : public TweenBar<TweenProgressBar, engine::ProgressBar> {
public:
    using TweenBar::Begin;

    /// `from` is also the factor at which it sets out.
    static Ref<TweenProgressBar> Begin(Object& object, float duration, float from, float to) {
        const Ref<TweenProgressBar> tween = Tweener::Begin<TweenProgressBar>(object, duration);
        tween->factor = from;
        tween->Aim(from, to);
        return tween;
    }
    static Ref<TweenProgressBar> Begin(Object& object, float duration, float to) {
        const Ref<TweenProgressBar> known = object.Get<TweenProgressBar>();
        const float from = (known && known->slider ? known->slider : object.Get<engine::ProgressBar>())->value();
        const Ref<TweenProgressBar> tween = Tweener::Begin<TweenProgressBar>(object, duration);
        tween->Aim(from, to);
        return tween;
    }
};

class TweenSlider : public TweenBar<TweenSlider, engine::Slider> {};

}  // namespace Zelkin
