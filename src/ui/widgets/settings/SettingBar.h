// The sliders of the settings and of the pause panels. A volume is stored at every change; the quality is only
// announced, for the panel to store when it closes.
#pragma once

#include "ui/widgets/settings/SliderBalloon.h"

class SettingBar : public Component {
public:
    /// At each opening of its panel: shows the stored value.
    virtual void Init();
    void ShowStored() { slider->SetValue(stored()); }

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("slider", &SettingBar::slider);
        d.Field("balloon", &SettingBar::balloon);
    }

    Ref<engine::Slider> slider;
    Ref<SliderBalloon> balloon;
    Delegate<void(float)> onMoved;

protected:
    virtual float stored() const = 0;
    virtual void OnChangeSliderValue() = 0;
};

class BgmBar : public SettingBar {
    float stored() const override;
    void OnChangeSliderValue() override;
};

class SfxBar : public SettingBar {
    float stored() const override;
    void OnChangeSliderValue() override;
};

class QualityBar : public SettingBar {
public:
    void Init() override;

private:
    float stored() const override;
    void OnChangeSliderValue() override;
};
