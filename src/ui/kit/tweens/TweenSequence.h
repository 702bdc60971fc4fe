// Plays other tweeners one after another, and finishes when the last has. Its own duration means nothing.
#pragma once

#include "Common.h"
#include "engine/ui/Tweener.h"

#include <vector>

namespace Zelkin {

class TweenSequence : public engine::Tweener {
public:
    static Ref<TweenSequence> Begin(Object& object, float duration) {
        return Tweener::Begin<TweenSequence>(object, duration);
    }

    void OnTweenFinished();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { SwitchAllOff(); }

    static void Describe(auto& d) {
        Tweener::Describe(d);
        d.Field("tweeners", &TweenSequence::tweeners);
    }

    std::vector<Ref<Tweener>> tweeners;
    int currentTweenIndex = 0;  // never goes back: a second run ends with its first tweener

protected:
    void Apply(float) override {}

private:
    void SwitchOn(int index);
    void SwitchAllOff();
};

}  // namespace Zelkin
