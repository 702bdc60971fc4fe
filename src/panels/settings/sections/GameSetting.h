// The settings' section for sound, picture, push messages and the cloud save. Any widget may be none.
#pragma once

#include "panels/settings/sections/SettingSection.h"
#include "panels/system/consent/PanelAgreementPush.h"
#include "ui/widgets/settings/SettingControls.h"

class GameSetting : public SettingSection, public SettingControls {
public:
    void Init();

    void OnClick_Restore();
    void OnClick_SocialLogInOut();
    void OnClick_SaveData();
    void OnClick_LoadData();
    void OnClick_Push();
    void OnClick_PushNight();
    void OnClick_Fps();

    void OnCreated() override;
    /// The quality is applied only now, not while its slider moves.
    void OnDestroyed() override;

    static void Describe(auto& d) {
        SettingControls::Describe(d);
        d.Field("togglePush", &GameSetting::togglePush);
        d.Field("btnPush", &GameSetting::btnPush);
        d.Field("togglePushNight", &GameSetting::togglePushNight);
        d.Field("btnPushNight", &GameSetting::btnPushNight);
        d.Field("toggleFps", &GameSetting::toggleFps);
        d.Field("btnFps", &GameSetting::btnFps);
        d.Field("widRestore", &GameSetting::widRestore);
        d.Field("btnRestore", &GameSetting::btnRestore);
        d.Field("widSocialLogOut", &GameSetting::widSocialLogOut);
        d.Field("btnSocialLogOut", &GameSetting::btnSocialLogOut);
        d.Field("widSocialLogIn", &GameSetting::widSocialLogIn);
        d.Field("btnSocialLogIn", &GameSetting::btnSocialLogIn);
        d.Field("btnSaveData", &GameSetting::btnSaveData);
        d.Field("btnLoadData", &GameSetting::btnLoadData);
        d.Field("TEST_widConsole", &GameSetting::TEST_widConsole);
    }

    Ref<engine::Toggle> togglePush, togglePushNight, toggleFps;  // each may be its own button
    Ref<engine::Button> btnPush, btnPushNight, btnFps;
    Ref<Object> widRestore, widSocialLogOut, widSocialLogIn;
    Ref<engine::Button> btnRestore, btnSocialLogOut, btnSocialLogIn, btnSaveData, btnLoadData;
    Ref<Object> TEST_widConsole;  // a `TestConsole`

private:
    void OnChangeGameQualityBar(const EUIEvent& event) { ChooseQuality(event); }
    void ShowSignIn();
    void ShowSwitches();
    void ProcChangePush(PushType pushType);
};
