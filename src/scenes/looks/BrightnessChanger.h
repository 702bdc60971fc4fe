// Dims or brightens a model over time. What it reverts is its own object, so that is the target to give it.
#pragma once

#include "Common.h"
#include "engine/animation/Ease.h"
#include "engine/object/Component.h"

class BrightnessChanger : public Component {
public:
    void Init(Ref<Object> model) { target = model; }
    /// A rate of 1 is the model's own brightness.
    void Apply(float fromRate, float toRate, float duration, engine::Ease easeType, bool revertWhenEnd,
               Action onEnd = {});

    void OnDestroyed() override;

    static void Describe(auto& d) { d.Field("target", &BrightnessChanger::target); }

    Ref<Object> target;

private:
    void End();

    bool revertWhenEnd_ = false;
    Action onEnd_;
};
