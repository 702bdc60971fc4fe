// The game's global state: the records that replies keep up to date, the scene's event dispatcher, and the notes that
// one scene leaves for the next. Half of the game is compiled anew when it changes, so headers do without it.
#pragma once

#include "engine/base/Log.h"
#include "model/CheckedPtr.h"
#include "model/enums/Economy.h"
#include "model/enums/Screens.h"
#include "model/settings/GameQuality.h"

#include <optional>
#include <string>
#include <vector>

class DUserMe;
class EventDispatcher;
struct DAdventureLobby;
struct DBadge;
struct DBattery;
struct DCrazyLobby;
struct DEventList;
struct DFreeAdTickets;
struct DFriend;
struct DMoney;
struct DNoticeList;
struct DPriceTable;
struct DPromotionReward;
struct DRaceLobby;
struct DReward;
struct DServerTime;
struct DSpin;
struct DVisit;
struct EventBase;

/// How clips and particles that follow the game clock are driven. A replay simulates its particles.
enum class CTSType { Original, Simulation };

/// Every session begins with a fresh one, so a field needs nothing but its line here.
struct Globals {
    /// Makes the records that are always there.
    void Boot();

    static constexpr char marketId[] = "12";
    static bool IsKorea();
    static void OnReceivedDevicePushId(std::string id);

    // Hosts, set by the service status
    std::string API_HOST_ROOT, API_HOST;
    std::string CDN_HOST;  // ends with "/"
    std::string GetBundle(int version, std::string_view bundleFile) const;
    std::string GetChapterMap(std::string_view mapFile) const;
    std::string GetGameTrack(std::string_view mapFile) const;

    // Events
    CheckedPtr<EventDispatcher> ED;  // the scene's; none in the loading scene
    /// Does nothing while there is no dispatcher.
    void DispatchEvent(EventBase& payload);

    // Records
    CheckedPtr<DServerTime> SERVER_TIME;
    CheckedPtr<DNoticeList> NOTICE;
    CheckedPtr<DUserMe> ME;  // none while nobody is signed in
    /// Makes the twelve below anew, empty. Until the title has done so they are none.
    void MakeSharedRecords();
    CheckedPtr<DMoney> MONEY;
    CheckedPtr<DBattery> BATTERY;
    CheckedPtr<DFreeAdTickets> AD_TICKET;
    CheckedPtr<DBadge> BADGE;
    CheckedPtr<DAdventureLobby> LOBBY_ADV;
    CheckedPtr<DCrazyLobby> LOBBY_CRA;
    CheckedPtr<DRaceLobby> LOBBY_RAC;
    CheckedPtr<DVisit> VISIT;
    CheckedPtr<DPriceTable> PRICE;
    CheckedPtr<DSpin> SPIN;
    CheckedPtr<DEventList> EVENT;
    CheckedPtr<DFriend> FRIENDS;

    // Starting up (flow/startup/GStartup.cpp)
    /// Sets up the engine and the services, once a session: after `Boot`, before the first scene.
    void InitEngineSetting();
    /// What a scene does first. It makes up for the above when that has not run.
    void Init();
    /// The texts, from their working copy, which is renewed when `GameSettings::l10nVersion` has changed.
    static std::optional<std::string> LoadLocalization(const std::string& path);
    /// The hook on the log, for it alone to call: reports errors about a stale touch, each once while it is among the
    /// last ten.
    void OnLogMessageReceived(const std::string& condition, const std::string& stackTrace, engine::Log::Level type);
    static void OnStoreInitialized(bool /*success*/) {}
    void OnPurchaseRestored(const std::string& id);
    bool isFirstInit = true;           // the one-time set-up is still to come
    bool isFirstLoaded = true;         // so is the first return to the foreground, which is ignored
    bool isFirstAccessRegist = false;  // the account was created in this session
    bool isLockedCSS = false;          // pausing and resuming leave the service status alone
    bool forceFinishPendingPurchases = false;
    float FONT_LOAD_PROGRESS = 0;
    std::vector<std::string> logs;              // the last ten that were reported
    std::vector<std::string> pendingPurchases;  // restored by the store and not yet announced

    // Where the player is
    int chapterId = 0;
    int stageId = 1;
    int curPlayingAdvStage = 0;                       // whose run is starting
    TYPE_BATTERY batteryType = TYPE_BATTERY::normal;  // the key of the lobby part on show

    // The run
    int TUTORIAL_CAR_PID = 1;
    std::string mapData;                   // the map text being built
    std::vector<std::string> mapDataList;  // the same, record by record
    float gameQuality = UserStorage::QUALITY_HIGH;
    CTSType ctsAnimType = CTSType::Original;
    CTSType ctsParticleType = CTSType::Original;

    // How the lobby is entered, and what it opens first
    LobbySceneType lobbyBeginType = LobbySceneType::Stage;
    bool fromTitle = false;
    bool openNoticeAndEvent = false;
    bool openStageReadyPopup = false;
    bool openCrazyReadyPopup = false;
    bool openReadyPopupRace2 = false;
    bool openReadyPopupRace5 = false;
    bool openRaceReplay = false;
    CheckedPtr<DReward> monthlyReward;
    std::vector<CheckedPtr<DPromotionReward>> promotionRewards;

    // What the last adventure run led to
    bool isNewAdvStageOpen = false;
    bool isNewAdvChapterOpen = false;
    bool isFinalStageCleardFirst = false;
    bool isAdvRetry = false;
    bool isAdvNextStage = false;
    int gameEndGatchaType = 0;
    CheckedPtr<DReward> advClearReward;  // still to be shown

    // The league's last week
    bool leagueRestart = false;  // the new week is still to be announced
    bool leagueRewardOpen = false;
    CheckedPtr<DReward> prevLeagueReward;
    int prevLeagueScore = 0;
    int prevLeagueRank = 0;
    int prevLeagueOld = 0;  // the tier before the change of week
    int prevLeagueNew = 0;
};

inline Globals G;
