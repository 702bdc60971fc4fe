// A show that plays once: birds that fly off.
#pragma once

#include "scenes/animation/CTSAnimation.h"
#include "track/gimmicks/GimmickBase.h"

// `End` is not called here, so `started` stays true and later triggers are ignored.
class GimmickEffectAnimation : public GimmickBase, public IStartTriggerTarget {
public:
    void OnSignTriggerStart() override;

    static void Describe(auto& d) {
        GimmickBase::Describe(d);
        d.Field("anim", &GimmickEffectAnimation::anim);
        d.Field("animName", &GimmickEffectAnimation::animName);
        d.Field("destroyAfterSecond", &GimmickEffectAnimation::destroyAfterSecond);
    }

    Ref<CTSAnimation> anim;
    std::string animName;
    // Counted from the trigger, not from the end of the clip, so a short value cuts the clip off.
    float destroyAfterSecond = 0;  // 0: never

private:
    void Step() override;
};
