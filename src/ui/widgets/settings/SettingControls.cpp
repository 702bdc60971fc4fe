/*
 * Keeps switches, sliders and stored settings in step, and holds a chosen quality back until the
 * panel closes. A slider that moves sets its switch; a switch that then differs from its stored
 * flag flips it and has the slider show its stored value again.
 */
#include "ui/widgets/settings/SettingControls.h"

#include "core/numbers/MathUtil.h"
#include "flow/cloud/GameData.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/settings/UserStorage.h"
#include "services/device/VibrationControl.h"

namespace {

bool IsSwitchedOn(const char* key) {
    return GameData::instance().GetData(key)->value().AsFlag();
}

void InitSwitch(const Ref<engine::Toggle>& toggle, const char* key, Action flip) {
    if (!toggle) return;
    // A toggle also reports the value that it starts with.
    toggle->onChange.Set([=] {
        // The flips only toggle, so a report that agrees with the stored flag would reverse the
        // setting if it got through.
        if (toggle->value() != IsSwitchedOn(key)) flip();
    });
    toggle->SetValue(IsSwitchedOn(key));
}

void InitSound(const Ref<SettingBar>& bar, const Ref<engine::Toggle>& toggle, const char* key,
               void (GameData::*flip)()) {
    InitSwitch(toggle, key, [=] {
        (GameData::instance().*flip)();
        if (bar) bar->ShowStored();
    });
    if (!bar) return;
    bar->Init();
    if (toggle) bar->onMoved = [toggle](float volume) { toggle->SetValue(volume > 0); };
}

void FlipVibration() {
    GameData::instance().ToggleVIBRATE();
    // Asked after the toggle, so the phone buzzes only when vibration has just come on.
    if (GameData::instance().useVibrate()) Zelkin::VibrationControl::Vibrate(Zelkin::VibrationStyle::SUCCESS);
}

}  // namespace

void SettingControls::InitControls() {
    InitSound(bgmBar, btnBGM, "SETTING_USE_BGM", &GameData::ToggleBGM);
    InitSound(sfxBar, btnSFX, "SETTING_USE_SFX", &GameData::ToggleSFX);
    InitSwitch(btnVIBRATE, "SETTING_USE_VIBRATE", FlipVibration);
    if (gameQualityBar) gameQualityBar->Init();
}

void SettingControls::ChooseQuality(const EUIEvent& event) {
    // Moving back to within 0.01 of the stored value withdraws an earlier choice.
    const bool isStored = Zelkin::MathUtil::IsSame(UserStorage::Setting::gameQuality(), event.quality, 0.01f);
    gameQuality_ = isStored ? std::nullopt : std::optional(event.quality);
}

void SettingControls::StoreQuality() {
    if (!gameQuality_) return;
    // The exchange empties the choice, so closing again stores nothing.
    G.gameQuality = *std::exchange(gameQuality_, std::nullopt);
    UserStorage::Setting::gameQuality.Set(G.gameQuality);
}
