// What the bindings that can glide to a new value have in common: how long the way takes.
#pragma once

#include "ui/kit/binding/DataSetter.h"

namespace Zelkin {

template <class T>
class TweenedBinding : public DataSetterOf<T> {
public:
    static void Describe(auto& d) {
        DataSetter::Describe(d);
        d.Field("duration", &TweenedBinding::duration);
        d.Field("amountPerDuration", &TweenedBinding::amountPerDuration);
        d.Field("durationMin", &TweenedBinding::durationMin);
        d.Field("durationMax", &TweenedBinding::durationMax);
    }

    float duration = 1;           // seconds
    float amountPerDuration = 0;  // 0: any way takes one `duration`
    float durationMin = 0.3f;     // 0: no limit
    float durationMax = 2.1f;

protected:
    float SecondsFor(float distance) const {
        float seconds = duration * (amountPerDuration > 0 ? std::abs(distance) / amountPerDuration : 1);
        if (durationMin > 0) seconds = std::max(seconds, durationMin);
        return durationMax > 0 ? std::min(seconds, durationMax) : seconds;
    }

    bool isInited_ = false;  // the first value is shown without a tween
};

}  // namespace Zelkin
