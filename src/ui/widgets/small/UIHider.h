// Fades all widgets at and below its object out and in again, each back to its own alpha.
#pragma once

#include "Common.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UiRect.h"

#include <vector>

class UIHider : public Component {
public:
    static Ref<UIHider> Init(Object& target) { return target.Add<UIHider>(); }

    void Show(float duration) { Fade(0, 1, duration); }
    void Hide(float duration);
    bool IsHide() const;
    void Stop() { fade_.Kill(); }

    void OnCreated() override;

private:
    void Fade(float from, float to, float duration);
    void OnUpdateTween(float value);

    struct Target {
        Ref<engine::UiRect> rect;
        float alpha;
    };
    std::vector<Target> hideTargetList_;
    engine::Tween fade_;
};
