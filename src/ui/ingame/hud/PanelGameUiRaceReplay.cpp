#include "ui/ingame/hud/PanelGameUiRaceReplay.h"

#include "core/text/Format.h"
#include "engine/ui/Label.h"
#include "play/Game.h"
#include "play/modes/GameModeBase.h"
#include "ui/ingame/racers/WidPvpRank.h"

void PanelGameUiRaceReplay::Init(Ref<GameModeBase> mode, const std::vector<Ref<CarControl>>& cars) {
    ctlGame = mode;
    ApplySpeed("X {0:0.0}");
    InitLapTime();
    pvpRank->Init(mode, cars);
    for (const Ref<Object>& button : replayControlButtonList) button->SetActive(false);
}

void PanelGameUiRaceReplay::LazyInit() {
    ShowCameraNumber();
    for (const Ref<Object>& button : replayControlButtonList) button->SetActive(true);
}

void PanelGameUiRaceReplay::UpdateStatus() {
    UpdateLapTime();
    pvpRank->UpdateRank();
}

void PanelGameUiRaceReplay::OnClick_ChangeSpeed() {
    spdIdx_ = (spdIdx_ + 1) % speedSettings.size();
    ApplySpeed("× {0:0.0}");
}

void PanelGameUiRaceReplay::OnClick_ChangeFocus() {
    pvpRank->FocusUser();
}

void PanelGameUiRaceReplay::OnClick_ChangeCameraSetting() {
    camIdx_ = (camIdx_ + 1) % camSettings.size();
    ctlGame->ResetSetting(camSettings[camIdx_]);
    ShowCameraNumber();
}

void PanelGameUiRaceReplay::ApplySpeed(const char* format) {
    Game.SetTimeScale(speedSettings.at(spdIdx_));
    lblSpeed->SetText(Format(format, speedSettings[spdIdx_]));
}

void PanelGameUiRaceReplay::ShowCameraNumber() {
    lblCamera->SetText(Format("CAM {0}", static_cast<int>(camIdx_) + 1));
}
