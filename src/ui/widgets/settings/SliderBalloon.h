// Says a slider's value while it is moved, and fades once it rests.
#pragma once

#include "Common.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Tweeners.h"

class SliderBalloon : public Component {
public:
    static constexpr float HIDE_DELAY = 0.2f;  // seconds
    static constexpr int Percentage = 0, QualityWords = 1;

    void InitSlider(Ref<engine::Slider> slider);
    void Init();
    /// 0 to 100.
    int GetSliderValue() const;
    void SetLabel();
    void Show();
    void Hide();
    void HideDirectly() { balloon->SetAlpha(0); }
    void StopHide() { tweenAlpha->SetEnabled(false); }

    static void Describe(auto& d) {
        d.Field("tweenAlpha", &SliderBalloon::tweenAlpha);
        d.Field("balloon", &SliderBalloon::balloon);
        d.Field("lblValue", &SliderBalloon::lblValue);
    }

    Ref<engine::TweenAlpha> tweenAlpha;
    Ref<engine::Widget> balloon;
    Ref<engine::Label> lblValue;
    int balloonType = Percentage;

private:
    void OnChangeSliderValue();

    Ref<engine::Slider> slider_;
    engine::RoutineHandle hiding_;
    bool firstChangeValueEvent_ = true;  // a slider reports the value that it starts with
};
