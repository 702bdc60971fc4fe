// A block that a switch brings and takes away: a gate.
#pragma once

#include "track/gimmicks/GimmickBlockBase.h"

class SwitchGimmickBlock : public GimmickBlockBase, public IToggleTriggerTarget {
public:
    void OnCreated() override;
    void OnSignTriggerToggle(bool on) override;

    static void Describe(auto& d) {
        GimmickBlockBase::Describe(d);
        d.Field("onState", &SwitchGimmickBlock::onState);
        d.Field("offState", &SwitchGimmickBlock::offState);
        d.Field("toggleDuration", &SwitchGimmickBlock::toggleDuration);
        d.Field("hasActiveDuration", &SwitchGimmickBlock::hasActiveDuration);
    }

    Ref<Object> onState;  // whether it is active says how the gimmick begins
    Ref<Object> offState;
    float toggleDuration = 0;        // seconds in which it ignores the next toggle
    bool hasActiveDuration = false;  // it carries only once it has slid into place

    bool isOn = false;

private:
    void Step() override;
};
