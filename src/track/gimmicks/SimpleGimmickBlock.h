// A block that gives way when it is started: a crack. It then comes back, or goes for good.
#pragma once

#include "scenes/animation/CTSAnimation.h"
#include "track/gimmicks/GimmickBlockBase.h"

class SimpleGimmickBlock : public GimmickBlockBase, public IStartTriggerTarget {
public:
    void OnSignTriggerStart() override;

    static void Describe(auto& d) {
        GimmickBlockBase::Describe(d);
        d.Field("anim", &SimpleGimmickBlock::anim);
        d.Field("animName", &SimpleGimmickBlock::animName);
        d.Field("destroyAfterSecond", &SimpleGimmickBlock::destroyAfterSecond);
        d.Field("restoreAfterSecond", &SimpleGimmickBlock::restoreAfterSecond);
    }

    Ref<CTSAnimation> anim;
    std::string animName;          // it is not rewound, so it has to bring the block back itself
    float destroyAfterSecond = 0;  // 0: never
    float restoreAfterSecond = 0;  // 0: never

private:
    void Step() override;
};
