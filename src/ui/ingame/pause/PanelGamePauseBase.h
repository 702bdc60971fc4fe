// The panel over a paused run: go on, give up, and the settings for sound and picture. It stands ready in the scene.
// The HUD opens it and starts the resume countdown once it has closed. Any slider or switch may be none.
#pragma once

#include "ui/BasePanel.h"

#include <optional>

class BgmBar;
class QualityBar;
class SfxBar;
struct EUIEvent;
namespace engine {
class Toggle;
}

class PanelGamePauseBase : public BasePanel {
public:
    void Close() override;
    /// Asks first.
    virtual void OnClick_Exit();
    virtual void OnClick_Exit_Yes();

    void OnCreated() override;
    void OnDestroyed() override { StoreQuality(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelGamePauseBase::btnClose);
        d.Field("btnExit", &PanelGamePauseBase::btnExit);
        d.Field("bgmBar", &PanelGamePauseBase::bgmBar);
        d.Field("sfxBar", &PanelGamePauseBase::sfxBar);
        d.Field("btnSFX", &PanelGamePauseBase::btnSFX);
        d.Field("btnBGM", &PanelGamePauseBase::btnBGM);
        d.Field("btnVIBRATE", &PanelGamePauseBase::btnVIBRATE);
        d.Field("gameQualityBar", &PanelGamePauseBase::gameQualityBar);
    }

    Ref<engine::Button> btnClose, btnExit;
    Ref<BgmBar> bgmBar;
    Ref<SfxBar> sfxBar;
    Ref<engine::Toggle> btnSFX, btnBGM, btnVIBRATE;
    Ref<QualityBar> gameQualityBar;

protected:
    void InitPanel() override;
    /// Tells the mode, and vanishes without closing: the run stays paused.
    void Leave();

private:
    void WireSwitches();
    void OnClick_SFX();
    void OnClick_BGM();
    void OnClick_VIBRATE();
    void OnUIEvent_ChangeGameQualityBar(const EUIEvent& event);
    void StoreQuality();

    std::optional<float> gameQuality_;  // chosen on the slider, and stored when the panel closes
    bool isInitialized_ = false;
};
