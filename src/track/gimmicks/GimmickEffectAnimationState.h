// A show that idles until it is started, and after its clip idles again or goes.
#pragma once

#include "scenes/animation/CTSAnimation.h"
#include "track/gimmicks/GimmickBase.h"

NAMED_ENUM(TYPE_ACTION_AFTER_PLAY, destroy = 1, idle);

class GimmickEffectAnimationState : public GimmickBase, public IStartTriggerTarget {
public:
    void OnSignTriggerStart() override;

    static void Describe(auto& d) {
        GimmickBase::Describe(d);
        d.Field("anim", &GimmickEffectAnimationState::anim);
        d.Field("idleAnimName", &GimmickEffectAnimationState::idleAnimName);
        d.Field("playAnimName", &GimmickEffectAnimationState::playAnimName);
        d.Field("actionAfterPlay", &GimmickEffectAnimationState::actionAfterPlay);
        d.Field("delay", &GimmickEffectAnimationState::delay);
    }

    Ref<CTSAnimation> anim;
    std::string idleAnimName;
    std::string playAnimName;
    TYPE_ACTION_AFTER_PLAY actionAfterPlay{};
    float delay = 0;  // seconds from the start to that; 0: never

private:
    void Step() override;
};
