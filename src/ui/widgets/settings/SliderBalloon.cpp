/*
 * Shows the slider's value at a change and fades it after HIDE_DELAY without another.
 */
#include "ui/widgets/settings/SliderBalloon.h"

#include "core/text/Localization2.h"

void SliderBalloon::InitSlider(Ref<engine::Slider> slider) {
    slider_ = slider;
    slider->onChange.Add({this, &SliderBalloon::OnChangeSliderValue});
}

void SliderBalloon::Init() {
    SetLabel();
    // A fade still under way would go on writing its alpha over the 0.
    StopHide();
    HideDirectly();
}

int SliderBalloon::GetSliderValue() const {
    return static_cast<int>(slider_->value() * 100);
}

void SliderBalloon::SetLabel() {
    constexpr const char* qualities[] = {"@AD_0431", "@AD_0430", "@AD_0429", "@AD_0428"};
    if (balloonType == Percentage) lblValue->SetText(std::to_string(GetSliderValue()) + "%");
    // 0 to 32 picks the first word, 33 to 65 the second, 66 to 98 the third, 99 and 100 the last.
    if (balloonType == QualityWords) lblValue->SetText(Localization2::Get(qualities[GetSliderValue() / 33]));
}

void SliderBalloon::Show() {
    // The wait left from the change before would end too early for this one.
    hiding_.Stop();
    StopHide();
    balloon->SetAlpha(1);
    hiding_ = After(engine::Seconds(HIDE_DELAY), {this, &SliderBalloon::Hide});
}

void SliderBalloon::Hide() {
    tweenAlpha->ResetToBeginning();
    tweenAlpha->PlayForward();
}

void SliderBalloon::OnChangeSliderValue() {
    if (std::exchange(firstChangeValueEvent_, false)) return;
    SetLabel();
    Show();
}
