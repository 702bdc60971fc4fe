// The game's global state: the records that replies keep up to date, the scene's event dispatcher, and the notes that
// one scene leaves for the next. Nearly every file includes this one, so it only names the records' classes.
#pragma once

#include "engine/base/Log.h"
#include "model/CheckedPtr.h"
#include "model/UserStorage.h"
#include "model/enums/Economy.h"
#include "model/enums/Screens.h"

#include <memory>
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

namespace G {

/// Makes the records that are always there.
void Boot();
/// Puts the model's global state back, for the next session. A field added below needs its line there.
void Reset();

inline constexpr char marketId[] = "12";
bool IsKorea();
void OnReceivedDevicePushId(std::string id);

// Hosts, set by the service status
inline std::string API_HOST_ROOT, API_HOST;
inline std::string CDN_HOST;  // ends with "/"
std::string GetBundle(int version, std::string_view bundleFile);
std::string GetChapterMap(std::string_view mapFile);
std::string GetGameTrack(std::string_view mapFile);

// Events
inline CheckedPtr<EventDispatcher> ED;  // the scene's; none in the loading scene
/// Does nothing while there is no dispatcher.
void DispatchEvent(EventBase& payload);

// Records
inline CheckedPtr<DServerTime> SERVER_TIME;
inline CheckedPtr<DNoticeList> NOTICE;
inline CheckedPtr<DUserMe> ME;  // none while nobody is signed in
/// Makes the twelve below anew, empty. Until the title has done so they are none.
void MakeSharedRecords();
inline CheckedPtr<DMoney> MONEY;
inline CheckedPtr<DBattery> BATTERY;
inline CheckedPtr<DFreeAdTickets> AD_TICKET;
inline CheckedPtr<DBadge> BADGE;
inline CheckedPtr<DAdventureLobby> LOBBY_ADV;
inline CheckedPtr<DCrazyLobby> LOBBY_CRA;
inline CheckedPtr<DRaceLobby> LOBBY_RAC;
inline CheckedPtr<DVisit> VISIT;
inline CheckedPtr<DPriceTable> PRICE;
inline CheckedPtr<DSpin> SPIN;
inline CheckedPtr<DEventList> EVENT;
inline CheckedPtr<DFriend> FRIENDS;

// Starting up
/// Sets up the engine and the services, once a session: after `Boot`, before the first scene.
void InitEngineSetting();
/// What a scene does first. It makes up for the above when that has not run.
void Init();
/// The texts, from their working copy, which is renewed when `GameSettings::l10nVersion` has changed.
std::optional<std::string> LoadLocalization(const std::string& path);
/// The hook on the log, for it alone to call: reports errors about a stale touch, each once while it is among the last
/// ten.
void OnLogMessageReceived(const std::string& condition, const std::string& stackTrace, engine::Log::Level type);
inline void OnStoreInitialized(bool /*success*/) {}
void OnPurchaseRestored(const std::string& id);
inline bool isFirstInit = true;           // the one-time set-up is still to come
inline bool isFirstLoaded = true;         // so is the first return to the foreground, which is ignored
inline bool isFirstAccessRegist = false;  // the account was created in this session
inline bool isLockedCSS = false;          // pausing and resuming leave the service status alone
inline bool forceFinishPendingPurchases = false;
inline float FONT_LOAD_PROGRESS = 0;
inline std::vector<std::string> logs;              // the last ten that were reported
inline std::vector<std::string> pendingPurchases;  // restored by the store and not yet announced

// Where the player is
inline int chapterId = 0;
inline int stageId = 1;
inline int curPlayingAdvStage = 0;                       // whose run is starting
inline TYPE_BATTERY batteryType = TYPE_BATTERY::normal;  // the key of the lobby part on show

// The run
inline int TUTORIAL_CAR_PID = 0;
inline std::string mapData;                   // the map text being built
inline std::vector<std::string> mapDataList;  // the same, record by record
inline float gameQuality = UserStorage::QUALITY_HIGH;
inline CTSType ctsAnimType = CTSType::Original;
inline CTSType ctsParticleType = CTSType::Original;

// How the lobby is entered, and what it opens first
inline LobbySceneType lobbyBeginType = LobbySceneType::Stage;
inline bool fromTitle = false;
inline bool openNoticeAndEvent = false;
inline bool openStageReadyPopup = false;
inline bool openCrazyReadyPopup = false;
inline bool openReadyPopupRace2 = false;
inline bool openReadyPopupRace5 = false;
inline bool openRaceReplay = false;
inline CheckedPtr<DReward> monthlyReward;
inline std::vector<std::shared_ptr<DPromotionReward>> promotionRewards;

// What the last adventure run led to
inline bool isNewAdvStageOpen = false;
inline bool isNewAdvChapterOpen = false;
inline bool isFinalStageCleardFirst = false;
inline bool isAdvRetry = false;
inline bool isAdvNextStage = false;
inline bool showStageChange = false;
inline bool showStageUnlock = false;
inline int gameEndGatchaType = 0;
inline CheckedPtr<DReward> advClearReward;  // still to be shown

// The league's last week
inline bool leagueRestart = false;  // the new week is still to be announced
inline bool leagueRewardOpen = false;
inline CheckedPtr<DReward> prevLeagueReward;
inline int prevLeagueScore = 0;
inline int prevLeagueRank = 0;
inline int prevLeagueOld = 0;  // the tier before the change of week
inline int prevLeagueNew = 0;

}  // namespace G
