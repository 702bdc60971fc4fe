#include "server/rules/LobbyRules.h"

#include "core/time/TimeUtil.h"
#include "server/balance/Basics.h"
#include "server/rules/AdventureRules.h"
#include "server/rules/CrazyRules.h"
#include "server/rules/EventRules.h"
#include "server/rules/QuestRules.h"
#include "server/rules/races/LeagueRules.h"
#include "server/rules/shops/ClaimRules.h"

namespace LobbyRules {
namespace {

constexpr int KeyCapacity = 5;

Dict Adventure(const ServerRequest& request, int chapterId) {
    return {
        {"spc", Balance::STAGES_PER_CHAPTER},
        {"lastChapter", Balance::LAST_CHAPTER},
        {"openedChapter", AdventureRules::CalcOpenedAdventureChapterId(request.account().stage)},
        {"stage", request.player.uAdvStageData.ToJsonForResponse()},
        {"map", AdventureRules::GetAdventureLobbyMap(chapterId)},
    };
}

/// True for the first of a day. Today is noted even when the clock has gone back.
bool CountVisit(ServerRequest& request) {
    const int today = TimeUtil::GetYYMMDD(request.now);
    if (today <= std::exchange(request.account().visitYYMMDD, today)) return false;
    ClaimRules::CheckPotDaily(request);
    EventRules::IncrEvents(request, 1);
    return true;
}

}  // namespace

Reply GetGameLobby(ServerRequest& request, int chapterId, int crazyId) {
    // Finishing the last chapter opens one more, and the client may ask for it.
    if (chapterId < 0 || chapterId > Balance::LAST_CHAPTER + 1) return Refused;
    const std::optional<Dict> crazyChapter = CrazyRules::GetCrazyInfo(request, crazyId, CCrazyDirtOp::Check);
    if (!crazyChapter) return Refused;

    request.account().UpdateAdventureProgress(request.player.uAdvStageData);
    const bool isNewDay = CountVisit(request);
    const Dict leagueResult = LeagueRules::GetPrevLeagueInfo(request, true);
    const Dict league = LeagueRules::GetLobbyRaceInfo(request.account());  // the client notes which week's news it saw

    return Dict{
        {"ppt", Balance::PRICE_DATA()},
        {"kmx", List{KeyCapacity, KeyCapacity, KeyCapacity}},
        {"badge", QuestRules::GetBadges(request.player.uQuestData)},
        {"hasEvent", EventRules::HasEvents() ? 1 : 0},
        {"adv", Adventure(request, chapterId)},
        {"cra", Dict{{"list", CrazyRules::GetCrazyList(request)}, {"curr", *crazyChapter}}},
        {"rac", league},
        {"visit", isNewDay ? Dict{{"today", 1}, {"first", 1}, {"dd", 1}} : Dict()},
        {"spin", request.tables.SPIN_REWARDS_JSON},
        {"evdata", isNewDay ? EventRules::GetEventData(request) : List()},
        {"rewardLeague", leagueResult},
    };
}

Reply GetCrazyLobby(ServerRequest& request, int crazyId) {
    const std::optional<Dict> chapter = CrazyRules::GetCrazyInfo(request, crazyId, CCrazyDirtOp::Check);
    if (!chapter) return Refused;
    return Dict{{"cra", *chapter}};
}

}  // namespace LobbyRules
