/*
 * Ties a slider to a stored setting: `stored()` fills it when a panel opens, and a change reaches
 * the setting first, then the balloon, then `onMoved`.
 */
#include "ui/widgets/settings/SettingBar.h"

#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/settings/UserStorage.h"

void SettingBar::Init() {
    ShowStored();
    balloon->Init();
}

void SettingBar::OnCreated() {
    // `Set` replaces the handlers that are there, so it comes before the two that are added.
    slider->onChange.Set({this, &SettingBar::OnChangeSliderValue});
    balloon->InitSlider(slider);
    slider->onChange.Add({this, [this] { onMoved(slider->value()); }});
}

float BgmBar::stored() const {
    return UserStorage::Setting::bgmVolume();
}

void BgmBar::OnChangeSliderValue() {
    UserStorage::Setting::bgmVolume.Set(slider->value());
}

float SfxBar::stored() const {
    return UserStorage::Setting::sfxVolume();
}

void SfxBar::OnChangeSliderValue() {
    UserStorage::Setting::sfxVolume.Set(slider->value());
}

void QualityBar::Init() {
    // Chosen before the base's Init, which already writes the label.
    balloon->balloonType = SliderBalloon::QualityWords;
    SettingBar::Init();
}

float QualityBar::stored() const {
    return UserStorage::Setting::gameQuality();
}

void QualityBar::OnChangeSliderValue() {
    G.DispatchEvent(EventCreator::ChangeGameQualityBar(slider->value()));
}
