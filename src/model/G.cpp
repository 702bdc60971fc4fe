#include "model/G.h"

#include "enginekit/DeviceUtil.h"
#include "model/DRequestParam.h"
#include "model/events/EventDispatcher.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBadge.h"
#include "model/records/DBattery.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DEventList.h"
#include "model/records/DFreeAdTickets.h"
#include "model/records/DFriend.h"
#include "model/records/DMoney.h"
#include "model/records/DNoticeList.h"
#include "model/records/DPrice.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DServerTime.h"
#include "model/records/DSpin.h"
#include "model/records/DVisit.h"

namespace G {
namespace {

template <class... Records>
void Make(CheckedPtr<Records>&... records) {
    ((records = std::make_shared<Records>()), ...);
}

template <class... Fields>
void Blank(Fields&... fields) {
    ((fields = Fields()), ...);
}

}  // namespace

void Boot() {
    Make(SERVER_TIME, NOTICE);
}

void Reset() {
    Blank(API_HOST_ROOT, API_HOST, CDN_HOST, ED, SERVER_TIME, NOTICE, ME);
    Blank(MONEY, BATTERY, AD_TICKET, BADGE, LOBBY_ADV, LOBBY_CRA, LOBBY_RAC, VISIT, PRICE, SPIN, EVENT, FRIENDS);
    Blank(isFirstAccessRegist, isLockedCSS, forceFinishPendingPurchases, FONT_LOAD_PROGRESS, logs, pendingPurchases);
    Blank(chapterId, curPlayingAdvStage, TUTORIAL_CAR_PID, mapData, mapDataList, ctsAnimType, ctsParticleType);
    Blank(fromTitle, openNoticeAndEvent, openStageReadyPopup, openCrazyReadyPopup, openReadyPopupRace2,
          openReadyPopupRace5, openRaceReplay, monthlyReward, promotionRewards);
    Blank(isNewAdvStageOpen, isNewAdvChapterOpen, isFinalStageCleardFirst, isAdvRetry, isAdvNextStage, showStageChange,
          showStageUnlock, gameEndGatchaType, advClearReward);
    Blank(leagueRestart, leagueRewardOpen, prevLeagueReward, prevLeagueScore, prevLeagueRank, prevLeagueOld,
          prevLeagueNew);
    isFirstInit = isFirstLoaded = true;
    stageId = 1;
    batteryType = TYPE_BATTERY::normal;
    gameQuality = UserStorage::QUALITY_HIGH;
    lobbyBeginType = LobbySceneType::Stage;

    Blank(DRequestParam::defaultParam);
    DRequestDefaultParam::ResetStatics();
    DAdventureLobby::ResetStatics();
    DCrazyLobby::ResetStatics();
}

bool IsKorea() {
    return Zelkin::DeviceUtil::GetCountryCode(false) == "KR";
}

void OnReceivedDevicePushId(std::string id) {
    DRequestDefaultParam::PUSH_ID = std::move(id);
    DRequestParam::defaultParam.isDirty = true;
}

std::string GetBundle(int version, std::string_view bundleFile) {
    return fmt::format("{}bundle/android/{}_v{}", CDN_HOST, bundleFile, version);
}

std::string GetChapterMap(std::string_view mapFile) {
    return fmt::format("{}mapc/{}.json", CDN_HOST, mapFile);
}

std::string GetGameTrack(std::string_view mapFile) {
    return fmt::format("{}maps/{}.json", CDN_HOST, mapFile);
}

void DispatchEvent(EventBase& payload) {
    if (ED) ED->DispatchEvent(payload);
}

void MakeSharedRecords() {
    Make(MONEY, BATTERY, AD_TICKET, BADGE, LOBBY_ADV, LOBBY_CRA, LOBBY_RAC, VISIT, PRICE, SPIN, EVENT, FRIENDS);
}

}  // namespace G
