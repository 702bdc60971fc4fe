// A show with one look for "on" and one for "off": a lamp.
#pragma once

#include "track/gimmicks/GimmickBase.h"

class GimmickEffectToggle : public GimmickBase, public IToggleTriggerTarget {
public:
    void OnCreated() override;
    void OnSignTriggerToggle(bool on) override;

    static void Describe(auto& d) {
        GimmickBase::Describe(d);
        d.Field("onState", &GimmickEffectToggle::onState);
        d.Field("offState", &GimmickEffectToggle::offState);
        d.Field("toggleDuration", &GimmickEffectToggle::toggleDuration);
    }

    Ref<Object> onState;  // whether it is active says how the gimmick begins
    Ref<Object> offState;
    float toggleDuration = 0;  // seconds in which it ignores the next toggle

    bool isOn = false;

private:
    void Step() override;
};
