// The start-up operations of `G`.
#include "constants/Constants.h"
#include "core/collections/ListExtensions.h"
#include "engine/assets/Package.h"
#include "engine/object/Scene.h"
#include "engine/platform/App.h"
#include "engine/platform/Folder.h"
#include "engine/platform/services/Analytics.h"
#include "engine/platform/services/Audience.h"
#include "engine/render/Light.h"
#include "engine/ui/Localization.h"
#include "enginekit/device/DeviceUtil.h"
#include "flow/cloud/GameData.h"
#include "model/G.h"
#include "model/settings/GameSettings.h"
#include "model/settings/LanguageSettings.h"
#include "model/settings/UserStorage.h"
#include "model/settings/VQSettings.h"
#include "play/Game.h"
#include "scenes/looks/LightControl.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "services/ads/AdControl.h"
#include "services/ads/AdServiceMobile.h"
#include "services/analytics/AnalyticControl.h"
#include "services/analytics/PlatformAnalyticsImpl.h"
#include "services/permission/PermissionService.h"
#include "services/store/IAPControl.h"
#include "storage/EncryptedPrefs.h"
#include "storage/StreamingAssetProvider.h"
#include "ui/UIRootManager.h"
#include "ui/kit/layout/UISpan.h"

#include <thread>

namespace Store = Zelkin::EncryptedPrefs;

namespace {

constexpr size_t MostLogs = 10;

std::thread::id mainThread;  // the only one that may ask for the scene

// The log calls one hook at a time, which is all that guards `logs`.
void WatchLog() {
    mainThread = std::this_thread::get_id();
    const auto hook = [](Log::Level level, const std::string& line) { G.OnLogMessageReceived(line, "", level); };
    Log::AddHook(hook, Log::Threads::main);
    Log::AddHook(hook, Log::Threads::any);
}

// The first start stores the device's language, whatever the build offers.
void InitLanguage() {
    LanguageSettings::Init();
    LanguageSettings::GetCurLanguage();
    const std::string stored = Store::GetString(LanguageSettings::LanguageKey);
    UserStorage::Setting::curLanguage.Set(stored.empty() ? Zelkin::DeviceUtil::GetLanguageCode() : stored);
    engine::Localization::SetLoadFunction(Globals::LoadLocalization);
}

void CountThisStart() {
    engine::Attribution& attribution = engine::Attribution::Get();
    attribution.developerKey = BuildSettings::Get().attributionKey;
    attribution.Start();

    engine::SocialNetwork& social = engine::SocialNetwork::Get();
    const Action activate = [&social] { social.ReportActivation(); };
    social.isStarted ? activate() : social.Start(activate);
}

}  // namespace

void Globals::InitEngineSetting() {
    if (!std::exchange(isFirstInit, false)) return;

    // The frame rate is not set here: the clock that the program has chosen paces the frames.
    engine::App::Get().keepsScreenAwake = false;
    engine::Atmosphere::Get().hasFog = false;

    Zelkin::AnalyticControl::Init(Constants::ANALYTIC_OPTIONS());
    Zelkin::PlatformAnalyticsImpl::InitOnly();
    WatchLog();

    // Without an implementation the consent that the splash scene asks for would go nowhere.
    Zelkin::AdControl::SetImpl(std::make_shared<Zelkin::AdServiceMobile>());
    GameData::instance().MakeSnapshot();
    engine::Guarded(&GSApiLocal::Init, GSApi::local());  // without a server the game goes on to a failed login
    Zelkin::IAPControl::SetOnPaidLate([](const std::string& id) { GSApi::local().GrantPurchase(id); });
    Zelkin::IAPControl::Init(OnStoreInitialized, [](const std::string& id) { G.OnPurchaseRestored(id); });

    InitLanguage();
    Zelkin::UISpan::hasBanner = [] { return !GameData::instance().IsPurchasedNoAds(); };
    PermissionService::impl().Init();
    engine::Guarded(Constants::Init);  // the game can be played without the folders for its downloads
    VQSettings::config().Init();
    CountThisStart();
}

void Globals::Init() {
    UIRootManager::instance().Init();
    InitEngineSetting();
    engine::App::Get().keepsScreenAwake = false;
    LightControl::SetDefaultLight();

    Game.SetTimeScale(1);
    Game.becamePaused = false;
    Game.SetReady(true);
    Game.SetPaused(false);
    gameQuality = UserStorage::Setting::gameQuality();
}

std::optional<std::string> Globals::LoadLocalization(const std::string&) {
    constexpr char VersionKey[] = "_L10N_DATA_VERSION";
    const int version = GameSettings::instance().l10nVersion;
    const bool isStale = Store::GetInt(VersionKey) != version;
    try {
        std::optional<std::string> bytes = Zelkin::StreamingAssetProvider::impl().ReadBytes("l10n", isStale);
        Store::SetInt(VersionKey, version);
        return bytes;
    } catch (const engine::FileError& error) {
        // Without texts no language would be known, and the player's would be stored over with "en".
        Log::Warn("the packaged texts are used: {}", error.what());
        return engine::Package::Read("l10n");
    }
}

void Globals::OnLogMessageReceived(const std::string& condition, const std::string& stackTrace, Log::Level type) {
    if (type != Log::Level::error && type != Log::Level::exception) return;
    const std::string typeName = type == Log::Level::error ? "Error" : "Exception";
    const std::string text = fmt::format("{}: {}\n{}", typeName, condition, stackTrace);
    if (text.find("Stale touch") == text.npos) return;

    Log::Error("{}", std::this_thread::get_id() == mainThread ? engine::Scene::Name() : "(another thread)");
    Log::Error("{}", text);
    if (ListExtensions::Has(logs, text)) return;

    engine::Analytics::Get().LogForCrashReport(fmt::format("{}:: {}:: {}", typeName, condition, stackTrace));
    Zelkin::AnalyticControl::RecordCustomException(typeName, condition, stackTrace);
    logs.push_back(text);
    if (logs.size() > MostLogs) logs.erase(logs.begin());
}

void Globals::OnPurchaseRestored(const std::string& id) {
    if (id == "no_ads") {
        GameData::instance().SetPurchasedNoAds();
        Zelkin::AdControl::HideBanner(true);
    }
    if (id == "no_ads" || id == "pack_001") GSApi::local().ForcePurchase(id);
    pendingPurchases.push_back(id);
}
