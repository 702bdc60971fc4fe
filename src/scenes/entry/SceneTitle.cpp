/*
 * Brings the game from the title screen to the lobby or tutorial through a chain of asynchronous
 * steps, each started by the callback of the one before. It asks for the service status and the
 * resources, sets the language, fetches the notice data and goes on to the agreement. The update
 * panel then leads to the local database, the asset bundles and the login. The language step has
 * no callback of its own: the CHANGE_LANGUAGE event carries the chain on, guarded by
 * waitFontLoad_. A failed resource request reopens the title, and a failed login opens the login
 * panel again.
 */
#include "scenes/entry/SceneTitle.h"

#include "core/text/Localization2.h"
#include "core/text/StringOp.h"
#include "engine/assets/Templates.h"
#include "engine/platform/App.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/login/GSLogin.h"
#include "flow/login/GSStatus.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/events/EventDispatcher.h"
#include "model/settings/GameSettings.h"
#include "model/settings/LanguageSettings.h"
#include "model/settings/UserStorage.h"
#include "model/settings/VQSettings.h"
#include "panels/shop/purchase/PanelBuyComplete.h"
#include "panels/system/PanelLogin.h"
#include "panels/system/PanelUpdate.h"
#include "scenes/SceneChanger.h"
#include "scenes/assets/AssetBundleManager.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "services/ads/AdControl.h"
#include "services/notifications/LocalNotificationControl.h"
#include "storage/EncryptedPrefs.h"
#include "ui/PopupControl.h"

namespace {

// "1.0.0 / 3", or "1.0.0DEV / 3" on a server that is not the live one. The server on the device has no version.
std::string VersionText(const std::string& serverVersion) {
    const std::string name = VQSettings::isLiveServer() ? "" : VQSettings::server().name;
    const std::string server = (Zelkin::StringOp::small() + name).ToUpper();
    const std::string own = VQSettings::instance().version + server;
    return serverVersion.empty() ? own : fmt::format("{} / {}", own, serverVersion);
}

}  // namespace

void SceneTitle::OnCreated() {
    EventCreator::Init();
    G.Init();
    engine::App::Get().keepsScreenAwake = true;
    sceneType = TYPE_SCENE::Title;

    if (widTitleDef) widTitleDef->SetActive(false);
    objMask->SetActive(false);
    PopupControl::CloseLoadingPopup();
    PopupControl::InitMiniLoadingPopup();
    // Has to come before InitScene, which reads the language and the first-run flag from
    // UserStorage.
    if (UserStorage::IsStructChanged()) UserStorage::Clear();
    // Shows a dash, as in "1.0.0 / -", until the resources reply brings the server's version.
    lblVersion->SetText(VersionText("-"));
    InitScene();
}

void SceneTitle::InitScene() {
    BaseScene::InitScene();
    // Must be registered before CheckLanguage sets the language, or the chain would miss the event
    // it waits for.
    G.ED->AddEventListener(PlimboEventType::CHANGE_LANGUAGE, this, &SceneTitle::OnChangeLanguage);
    G.ED->AddEventListener(PlimboEventType::COMPLETE_AGREEMENT, this, &SceneTitle::OnCompleteAgreement);
    InitScene_Title();
    Log::Info("the language is '{}'", UserStorage::Setting::curLanguage());

    widFontLoad->SetActive(true);
    pbarText->SetText(Localization2::Get("@UI_DYN_INIT_1|1|1"));
    pbarFontLoad->SetValue(0);
    FlowInitScene_RequestServiceStatus();

    LocalNotificationControl::instance().Init(sceneType);
    Zelkin::AdControl::HideBanner(true);
    if (crossPromotion && !UserStorage::User::isFirstRun()) crossPromotion->SetActive(true);
    if (TEST_widConsole) TEST_widConsole->SetActive(GameSettings::instance().useDebugControls);
}

void SceneTitle::OnReceivedDevicePushId(std::string id) {
    G.OnReceivedDevicePushId(std::move(id));
}

void SceneTitle::InitScene_Title() {
    // The logo is looked up by language code, so "en" asks for WidTitleBI_en. Without such a
    // template or a container for it, the default title that OnCreated hid is shown.
    const Ref<Object> logo =
        engine::Templates::Find("Scene/Panels/Title/TitleL10N/WidTitleBI_" + UserStorage::Setting::curLanguage());
    if (logo && containerL10N) {
        logo->Instantiate(containerL10N);
    } else if (widTitleDef) {
        widTitleDef->SetActive(true);
    }
}

void SceneTitle::FlowInitScene_RequestServiceStatus() {
    // The default parameters are filled in and marked dirty before the first request of the chain
    // goes out.
    DRequestDefaultParam::LANGUAGE = UserStorage::Setting::curLanguage();
    DRequestDefaultParam::COUNTRY = Zelkin::DeviceUtil::GetCountryCode();
    DRequestParam::defaultParam.isDirty = true;
    GSLogin::impl().ClearLoginStatus();
    // Stays set while the status check runs; its completion clears it before the next request.
    G.isLockedCSS = true;
    GSStatus::impl().CheckServiceStatus({this, &SceneTitle::FlowInitScene_RequestServiceStatus_Complete},
                                        GSStatus::ServiceStatusCheckType::Default);
}

void SceneTitle::FlowInitScene_RequestServiceStatus_Complete() {
    G.isLockedCSS = false;
    FlowInitScene_RequestResourcesData();
}

void SceneTitle::FlowInitScene_RequestResourcesData() {
    DRequestParam rp;
    rp.Add("build", VQSettings::instance().bundleNo);
    GSApi::impl().GetResources(rp, {this, &SceneTitle::FlowInitScene_RequestResourcesData_Complete},
                               {this, &SceneTitle::FlowInitScene_RequestResourcesData_Error});
}

void SceneTitle::FlowInitScene_RequestResourcesData_Complete(const Dict& reply) {
    // Both keys are optional: without "bundle" the bundle infos stay as they are, and without "sv"
    // the label shows the game's own version alone.
    if (reply.Has("bundle")) AssetBundleManager::instance().SetBundleInfos(reply["bundle"].AsList());
    VQSettings::instance().versionString = VersionText(reply.Has("sv") ? reply["sv"].AsText() : "");
    lblVersion->SetText(VQSettings::instance().versionString);

    // The flag is raised and the progress routine started before CheckLanguage, because the
    // language event lowers the flag and the notice step after it stops the routine.
    waitFontLoad_ = true;
    G.FONT_LOAD_PROGRESS = 0;
    pbarText->SetText(Localization2::Get("@UI_0166") + " : " + Localization2::Get("@UI_DYN_INIT_5|1|1"));
    fontLoadProgress_ = StartRoutine(CheckFontLoadProgress());
    CheckLanguage();
    OnInitEnd();
}

void SceneTitle::FlowInitScene_RequestResourcesData_Error(TYPE_ERROR_MSG error) {
    Log::Error("the title begins again: the request for the resources has failed ({})", engine::EnumName(error));
    SceneChanger::ChangeToTitle();
}

Routine SceneTitle::CheckFontLoadProgress() {
    // Has no end of its own; FlowInitScene_RequestNoticeData_Complete stops it through
    // fontLoadProgress_.
    for (;;) {
        pbarFontLoad->SetValue(G.FONT_LOAD_PROGRESS);
        co_await engine::Seconds(0.1);
    }
}

// Setting the language loads its fonts, and the event that says so carries the chain on.
void SceneTitle::CheckLanguage() {
    const std::string stored = Zelkin::EncryptedPrefs::GetString(LanguageSettings::LanguageKey);
    // A stored language wins over the device's, which serves while nothing is stored.
    UserStorage::Setting::curLanguage.Set(stored.empty() ? Zelkin::DeviceUtil::GetLanguageCode() : stored);
}

void SceneTitle::OnChangeLanguage(const EUIEvent&) {
    // Taking the flag down lets one event through. A language change at another time, such as
    // before the resources arrive, does not start the notice request.
    if (std::exchange(waitFontLoad_, false)) FlowInitScene_RequestNoticeData();
}

void SceneTitle::FlowInitScene_RequestNoticeData() {
    GSStatus::impl().GetNoticeDataLastUpdated({this, &SceneTitle::FlowInitScene_RequestNoticeData_Complete});
}

void SceneTitle::FlowInitScene_RequestNoticeData_Complete() {
    widFontLoad->SetActive(false);
    fontLoadProgress_.Stop();
    FlowInitScene_Agreement();
}

void SceneTitle::FlowInitScene_DoUpdateProcess() {
    // The flag is never lowered here, so a second call can't open another update panel or run the
    // database, bundle and login steps twice.
    if (std::exchange(hasBegunUpdate_, true)) return;  // a push notice that closes over the title leads here too
    PopupControl::OpenPopup<PanelUpdate>(TYPE_POPUP::update, uiRoot)
        ->Init({this, &SceneTitle::FlowInitScene_LoadLocalDatabase});
}

void SceneTitle::FlowInitScene_LoadLocalDatabase(bool /*isUpdated*/) {
    CheckDB({this, &SceneTitle::FlowInitScene_LoadAssetBundles});
}

void SceneTitle::FlowInitScene_LoadAssetBundles() {
    AssetBundleManager::instance().UnloadBundles(true);
    CheckAssetBundle({this, &SceneTitle::FlowInitScene_Login});
}

void SceneTitle::FlowInitScene_Login() {
    PopupControl::OpenPopup<PanelLogin>(TYPE_POPUP::login, uiRoot)->Init({this, &SceneTitle::FlowInitScene_Final});
    // Opened after the login panel, and again on each new login attempt, where the emptied list
    // makes it return early.
    OpenPendingPurchases();
}

void SceneTitle::OpenPendingPurchases() {
    // The list is emptied as it is read, so a purchase is announced at most once, even if the
    // panel can't be opened.
    if (std::exchange(G.pendingPurchases, {}).empty()) return;
    const auto panel = PopupControl::OpenPopup<PanelBuyComplete>(TYPE_POPUP::buyComplete);
    if (!panel) return;
    panel->SetMessage("@g.restore_purchase.done");
    PopupControl::OpenBlockPopup(TYPE_BLOCK_SCREEN::normal);
    // Pairs with the block screen opened just above, which would otherwise stay after the panel
    // has gone.
    panel->OnClosePanel = [] { PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal); };
}

void SceneTitle::FlowInitScene_Final(bool loggedIn) {
    // A ban that has just run out counts as a success, and yet nobody is signed in.
    if (!loggedIn || !GSLogin::impl().isLoggedIn()) {
        Log::Warn("nobody is logged in: the title asks again");
        return FlowInitScene_Login();
    }
    engine::App::Get().keepsScreenAwake = false;
    widEffect->SetActive(false);
    objMask->SetActive(true);
    maskAni->PlayForward();
    // Gives the mask animation a second before the scene changes.
    DoAfterDelay(1, EndMaskAni);
}

void SceneTitle::EndMaskAni() {
    // The lobby needs both an account that is not newly registered and a cleared stage in the
    // local data. A returning player whose last cleared stage is 0 still gets the tutorial.
    const bool hasPlayed = !G.isFirstAccessRegist && GSApi::local().GetLastClearedStage() != 0;
    hasPlayed ? SceneChanger::ChangeIntoLobbyFromTitle() : SceneChanger::ChangeToTutorial();
}
