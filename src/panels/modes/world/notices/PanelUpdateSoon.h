// What follows the first clear of the very last stage: a promise of more, and three ways back into the lobby.
#pragma once

#include "engine/ui/Tweeners.h"
#include "ui/BasePanel.h"

#include <vector>

class PanelUpdateSoon : public BasePanel {
public:
    /// Taps are blocked until the first button has come in.
    void Init();

    /// To the adventure's map.
    void OnClick_Home();
    void OnClick_Crazy();
    void OnClick_Race();

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnHome", &PanelUpdateSoon::btnHome);
        d.Field("btnCrazy", &PanelUpdateSoon::btnCrazy);
        d.Field("btnRace", &PanelUpdateSoon::btnRace);
        d.Field("buttonTweens", &PanelUpdateSoon::buttonTweens);
    }

    Ref<engine::Button> btnHome, btnCrazy, btnRace;
    std::vector<Ref<engine::TweenPosition>> buttonTweens;

protected:
    void InitPanel() override;

private:
    void BringButtonsIn();
};
