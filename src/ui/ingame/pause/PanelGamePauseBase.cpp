#include "ui/ingame/pause/PanelGamePauseBase.h"

#include "core/numbers/MathUtil.h"
#include "engine/ui/Toggle.h"
#include "enginekit/tasks/TaskUtil.h"
#include "flow/cloud/GameData.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "services/ads/AdInterstitialUtil.h"
#include "services/device/VibrationControl.h"
#include "ui/PopupControl.h"
#include "ui/ingame/ending/PanelGameExitConfirm.h"
#include "ui/widgets/settings/SettingBar.h"

void PanelGamePauseBase::Close() {
    Game.becamePaused = false;
    StoreQuality();
    DestroyWithTween();
}

void PanelGamePauseBase::OnClick_Exit() {
    if (const auto question = PopupControl::OpenPopup<PanelGameExitConfirm>(TYPE_POPUP::gameExitConfirm)) {
        question->onClickConfirm = {this, &PanelGamePauseBase::OnClick_Exit_Yes};
    }
}

void PanelGamePauseBase::OnClick_Exit_Yes() {
    AdInterstitialUtil::Show(AdInterstitialUtil::AdInterstitialLocation::pause, {this, &PanelGamePauseBase::Leave});
}

void PanelGamePauseBase::OnCreated() {
    AddClick(btnClose, &PanelGamePauseBase::OnClick_Close);
    AddClick(btnExit, &PanelGamePauseBase::OnClick_Exit);
    const auto follow = [](const Ref<engine::Toggle>& toggle, const char* key) {
        if (toggle) toggle->SetValue(GameData::instance().GetData(key)->value().AsFlag());
    };
    follow(btnSFX, "SETTING_USE_SFX");
    follow(btnBGM, "SETTING_USE_BGM");
    follow(btnVIBRATE, "SETTING_USE_VIBRATE");
}

void PanelGamePauseBase::InitPanel() {
    autoStartTween = false;
    if (bgmBar) bgmBar->Init();
    if (sfxBar) sfxBar->Init();
    // A toggle reports its first value as a change, so the switches are wired once that is over.
    if (!std::exchange(isInitialized_, true))
        Zelkin::TaskUtil::DelayCall(0.3f, {this, &PanelGamePauseBase::WireSwitches});
    gameQuality_ = UserStorage::Setting::gameQuality();
    if (gameQualityBar) gameQualityBar->Init();
    Listen(PlimboEventType::CHANGE_GAME_QUALITY_BAR, &PanelGamePauseBase::OnUIEvent_ChangeGameQualityBar);
    BasePanel::InitPanel();
    StartTweenDelay();
}

void PanelGamePauseBase::Leave() {
    G.DispatchEvent(EventCreator::ClickExitInGame());
    object().SetActive(false);
}

void PanelGamePauseBase::WireSwitches() {
    if (btnSFX) btnSFX->onChange.Add({this, &PanelGamePauseBase::OnClick_SFX});
    if (btnBGM) btnBGM->onChange.Add({this, &PanelGamePauseBase::OnClick_BGM});
    if (btnVIBRATE) btnVIBRATE->onChange.Add({this, &PanelGamePauseBase::OnClick_VIBRATE});
}

void PanelGamePauseBase::OnClick_SFX() {
    GameData::instance().ToggleSFX();
}

void PanelGamePauseBase::OnClick_BGM() {
    GameData::instance().ToggleBGM();
}

void PanelGamePauseBase::OnClick_VIBRATE() {
    GameData::instance().ToggleVIBRATE();
    if (btnVIBRATE->value()) Zelkin::VibrationControl::Vibrate(Zelkin::VibrationStyle::SUCCESS);
}

void PanelGamePauseBase::OnUIEvent_ChangeGameQualityBar(const EUIEvent& event) {
    if (gameQuality_) gameQuality_ = event.quality;
}

void PanelGamePauseBase::StoreQuality() {
    const std::optional<float> chosen = std::exchange(gameQuality_, std::nullopt);
    if (!chosen || Zelkin::MathUtil::IsSame(UserStorage::Setting::gameQuality(), *chosen, 0.01f)) return;
    UserStorage::Setting::gameQuality.Set(*chosen);
}
