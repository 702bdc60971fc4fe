// Plays a tweener now and then: a glint, a wiggle. One of the style pingPong goes there and back before each pause.
#pragma once

#include "engine/ui/Tweener.h"
#include "ui/kit/helpers/RandomReplay.h"

namespace Zelkin {

class UIRandomTweenPlay : public RandomReplay {
public:
    void OnCreated() override;

    static void Describe(auto& d) {
        RandomReplay::Describe(d);
        d.Field("tween", &UIRandomTweenPlay::tween);
    }

    Ref<engine::Tweener> tween;

private:
    void OnEnd();
    void Replay();

    engine::Tweener::Style style_{};  // these two as the tweener had them
    float delay_ = 0;
    int direction_ = 1;
};

}  // namespace Zelkin
