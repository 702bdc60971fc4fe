// Shows a value from 0 to 1 in a progress bar, at once or by a tween.
#pragma once

#include "engine/ui/ProgressBar.h"
#include "ui/kit/binding/TweenedBinding.h"
#include "ui/kit/tweens/TweenProgressBar.h"

namespace Zelkin {

class BindUIProgressBar : public TweenedBinding<float> {
public:
    /// Where the bar stands, or is going.
    float currValue() const { return currValue_; }
    void UpdateDirect(float value) { uiProgress->SetValue(value); }
    void UpdateTween(float value);

    static void Describe(auto& d) {
        TweenedBinding::Describe(d);
        d.Field("uiProgress", &BindUIProgressBar::uiProgress);
        d.Field("tweenProgress", &BindUIProgressBar::tweenProgress);
        d.Field("reversed", &BindUIProgressBar::reversed);
    }

    Ref<engine::ProgressBar> uiProgress;
    Ref<TweenProgressBar> tweenProgress;  // optional
    bool reversed = false;                // shows what is missing

protected:
    void OnValueChanged(float value) override;

private:
    float currValue_ = 0;
};

}  // namespace Zelkin
