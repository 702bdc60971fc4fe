#include "panels/settings/sections/GameSetting.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/settings/GameSettings.h"
#include "model/settings/UserStorage.h"
#include "panels/settings/cloud/CloudErrand.h"
#include "panels/shop/purchase/PanelBuyComplete.h"
#include "server/GSApi.h"
#include "services/social/SocialControlBridge.h"
#include "services/store/IAPControl.h"
#include "ui/PopupControl.h"

namespace {

namespace Stored = UserStorage::Setting;
using QualityListener = EventDispatcher::Listener<EUIEvent>;

}  // namespace

void GameSetting::Init() {
    InitControls();
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY_BAR,
                           QualityListener{this, &GameSetting::OnChangeGameQualityBar});

    AddClick(btnRestore, &GameSetting::OnClick_Restore);
    AddClick(btnSocialLogOut, &GameSetting::OnClick_SocialLogInOut);
    AddClick(btnSocialLogIn, &GameSetting::OnClick_SocialLogInOut);
    AddClick(btnSaveData, &GameSetting::OnClick_SaveData);
    AddClick(btnLoadData, &GameSetting::OnClick_LoadData);
    AddClick(btnPush, &GameSetting::OnClick_Push);
    AddClick(btnPushNight, &GameSetting::OnClick_PushNight);
    AddClick(btnFps, &GameSetting::OnClick_Fps);

    if (togglePushNight) togglePushNight->object().parent()->SetActive(G.IsKorea());
    if (toggleFps) toggleFps->object().parent()->SetActive(false);
    ShowSwitches();
}

void GameSetting::OnClick_Restore() {
    PopupControl::ToggleMiniLoadingPopup(true);
    Zelkin::IAPControl::RestorePurchases([](bool success) {
        PopupControl::ToggleMiniLoadingPopup(false);
        if (!success) return;
        const auto panel = PopupControl::OpenPopup<PanelBuyComplete>(TYPE_POPUP::buyComplete);
        if (panel) panel->SetMessage("@g.restore_purchase.done");
    });
}

void GameSetting::OnClick_SocialLogInOut() {
    SocialControlBridge::LoginOrLogout({this, [this](bool) { ShowSignIn(); }});
}

void GameSetting::OnClick_SaveData() {
    Log::Info("[PLIMBO::GameSetting] OnClick_SaveData::");
    CloudErrand::Save({this, &GameSetting::ShowSignIn});
}

void GameSetting::OnClick_LoadData() {
    Log::Info("[PLIMBO::GameSetting] OnClick_LoadData");
    CloudErrand::Load({this, &GameSetting::ShowSignIn});
}

void GameSetting::OnClick_Push() {
    Stored::push.Set(!Stored::push());
    if (G.IsKorea() && !Stored::push()) Stored::pushNight.Set(false);
    ProcChangePush(Stored::push() ? PushType::Push : PushType::PushDeny);
}

void GameSetting::OnClick_PushNight() {
    Stored::pushNight.Set(!Stored::pushNight());
    ProcChangePush(Stored::pushNight() ? PushType::PushNight : PushType::PushNightDeny);
}

void GameSetting::OnClick_Fps() {
    Stored::fps.Set(!Stored::fps());
    ShowSwitches();
}

void GameSetting::OnCreated() {
    if (widRestore) widRestore->SetActive(false);
    if (TEST_widConsole) TEST_widConsole->SetActive(GameSettings::instance().useDebugControls);
    ShowSignIn();
}

void GameSetting::OnDestroyed() {
    if (G.ED) {
        G.ED->RemoveEventListener(PlimboEventType::CHANGE_GAME_QUALITY_BAR,
                                  QualityListener{this, &GameSetting::OnChangeGameQualityBar});
    }
    StoreQuality();
}

void GameSetting::ShowSignIn() {
    const bool isSignedIn = SocialControlBridge::isGameLoggedIn();
    if (widSocialLogOut) widSocialLogOut->SetActive(isSignedIn);
    if (widSocialLogIn) widSocialLogIn->SetActive(!isSignedIn);
}

void GameSetting::ShowSwitches() {
    if (togglePush) togglePush->SetValue(Stored::push());
    if (togglePushNight) togglePushNight->SetValue(Stored::pushNight());
    if (toggleFps) toggleFps->SetValue(Stored::fps());
}

// The switches stay as they are, whatever the server says.
void GameSetting::ProcChangePush(PushType pushType) {
    ShowSwitches();
    PopupControl::ToggleMiniLoadingPopup(true);
    DRequestParam rp;
    rp.Add("push", Stored::pushStatus());
    const auto onComplete = [pushType](const Dict&) {
        PopupControl::ToggleMiniLoadingPopup(false);
        if (!G.IsKorea()) return;
        if (auto notice = PopupControl::OpenPopup<PanelAgreementPush>(TYPE_POPUP::agreementPush))
            notice->Init(pushType);
    };
    GSApi::impl().ChangeAlarmStatus(rp, onComplete,
                                    [](TYPE_ERROR_MSG) { PopupControl::ToggleMiniLoadingPopup(false); });
}
