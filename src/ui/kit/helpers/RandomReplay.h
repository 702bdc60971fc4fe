// The base of the components that play something again after a pause of random length.
#pragma once

#include "Common.h"
#include "core/numbers/MathUtil.h"
#include "engine/object/Component.h"
#include "enginekit/tasks/TaskUtil.h"

namespace Zelkin {

class RandomReplay : public Component {
public:
    void KillDelayCall() { std::exchange(delayCall_, {}).Stop(); }

    void OnDestroyed() override { KillDelayCall(); }

    static void Describe(auto& d) {
        d.Field("delayRangeMin", &RandomReplay::delayRangeMin);
        d.Field("delayRangeMax", &RandomReplay::delayRangeMax);
    }

    float delayRangeMin = 2, delayRangeMax = 5;  // seconds

protected:
    /// In place of the call that waits. It also comes while the object is hidden.
    void CallAfter(float seconds, Action action) {
        KillDelayCall();
        delayCall_ = TaskUtil::DelayCall(seconds, std::move(action));
    }
    float RandomPause() const { return MathUtil::RandomRangeFloat(delayRangeMin, delayRangeMax); }

private:
    Task delayCall_;
};

}  // namespace Zelkin
