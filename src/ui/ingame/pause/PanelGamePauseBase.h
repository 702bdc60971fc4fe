// The panel over a paused run: go on, give up, and the settings for sound and picture. It stands ready in the scene.
// The HUD opens it and starts the resume countdown once it has closed.
#pragma once

#include "ui/BasePanel.h"
#include "ui/widgets/settings/SettingControls.h"

class PanelGamePauseBase : public BasePanel, public SettingControls {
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
        SettingControls::Describe(d);
    }

    Ref<engine::Button> btnClose, btnExit;

protected:
    void InitPanel() override;
    /// Tells the mode, and vanishes without closing: the run stays paused.
    void Leave();

private:
    void OnUIEvent_ChangeGameQualityBar(const EUIEvent& event) { ChooseQuality(event); }
};
