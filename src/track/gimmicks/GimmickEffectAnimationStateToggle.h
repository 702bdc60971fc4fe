// A show with one clip for "on" and one for "off". It keeps no state, so either may play twice running.
#pragma once

#include "scenes/animation/CTSAnimation.h"
#include "track/gimmicks/GimmickBase.h"

class GimmickEffectAnimationStateToggle : public GimmickBase, public IToggleTriggerTarget {
public:
    void OnSignTriggerToggle(bool on) override;

    static void Describe(auto& d) {
        GimmickBase::Describe(d);
        d.Field("anim", &GimmickEffectAnimationStateToggle::anim);
        d.Field("onState", &GimmickEffectAnimationStateToggle::onState);
        d.Field("offState", &GimmickEffectAnimationStateToggle::offState);
        d.Field("toggleDuration", &GimmickEffectAnimationStateToggle::toggleDuration);
    }

    Ref<CTSAnimation> anim;
    std::string onState;
    std::string offState;
    float toggleDuration = 0;  // seconds in which it ignores the next toggle

private:
    void Step() override;
};
