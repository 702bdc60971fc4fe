// The sliders and switches that the settings and the pause panels have in common; a base for their components. Any of
// them may be none. A sound's switch and its slider move together: off is silence, and silence is off.
#pragma once

#include "engine/ui/Toggle.h"
#include "ui/widgets/settings/SettingBar.h"

#include <optional>

struct EUIEvent;

class SettingControls {
public:
    static void Describe(auto& d) {
        d.Field("bgmBar", &SettingControls::bgmBar);
        d.Field("sfxBar", &SettingControls::sfxBar);
        d.Field("gameQualityBar", &SettingControls::gameQualityBar);
        d.Field("btnSFX", &SettingControls::btnSFX);
        d.Field("btnBGM", &SettingControls::btnBGM);
        d.Field("btnVIBRATE", &SettingControls::btnVIBRATE);
    }

    Ref<BgmBar> bgmBar;
    Ref<SfxBar> sfxBar;
    Ref<QualityBar> gameQualityBar;
    Ref<engine::Toggle> btnSFX, btnBGM, btnVIBRATE;

protected:
    /// At each opening: shows what is stored.
    void InitControls();
    /// For CHANGE_GAME_QUALITY_BAR.
    void ChooseQuality(const EUIEvent& event);
    /// When the panel closes.
    void StoreQuality();

private:
    std::optional<float> gameQuality_;  // none while the slider stands at the stored value
};
