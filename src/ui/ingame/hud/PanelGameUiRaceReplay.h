// The HUD of a race that is only watched. In place of the car's controls it has three buttons that step through the
// speeds, the cars and the views.
#pragma once

#include "scenes/camera/GameCamera.h"
#include "ui/ingame/hud/PanelGameUiBase.h"

class CarControl;
class WidPvpRank;
namespace engine {
class Label;
}

class PanelGameUiRaceReplay : public PanelGameUiBase {
public:
    using PanelGameUiBase::Init;
    void Init(Ref<GameModeBase> mode, const std::vector<Ref<CarControl>>& cars);
    /// The race starts, and the buttons show.
    void LazyInit();
    void UpdateStatus() override;

    void OnClick_ChangeSpeed();
    void OnClick_ChangeFocus();
    void OnClick_ChangeCameraSetting();

    static void Describe(auto& d) {
        PanelGameUiBase::Describe(d);
        d.Field("pvpRank", &PanelGameUiRaceReplay::pvpRank);
        d.Field("camSettings", &PanelGameUiRaceReplay::camSettings);
        d.Field("lblCamera", &PanelGameUiRaceReplay::lblCamera);
        d.Field("speedSettings", &PanelGameUiRaceReplay::speedSettings);
        d.Field("lblSpeed", &PanelGameUiRaceReplay::lblSpeed);
        d.Field("replayControlButtonList", &PanelGameUiRaceReplay::replayControlButtonList);
        d.Operation("OnClick_ChangeSpeed", &PanelGameUiRaceReplay::OnClick_ChangeSpeed);
        d.Operation("OnClick_ChangeFocus", &PanelGameUiRaceReplay::OnClick_ChangeFocus);
        d.Operation("OnClick_ChangeCameraSetting", &PanelGameUiRaceReplay::OnClick_ChangeCameraSetting);
    }

    Ref<WidPvpRank> pvpRank;
    std::vector<GameCameraSetting> camSettings;
    std::vector<float> speedSettings;
    Ref<engine::Label> lblCamera, lblSpeed;
    std::vector<Ref<Object>> replayControlButtonList;

private:
    void ApplySpeed(const char* format);
    void ShowCameraNumber();

    size_t camIdx_ = 0, spdIdx_ = 0;
};
