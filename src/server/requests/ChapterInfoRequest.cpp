/*
 * Asks the server for the lobby's state and spreads the reply over the records in `G`. RequestInfo
 * keeps the callback and the chapter, and OnLobby finishes the work in a fixed order: the lobby
 * records first, then the league news and the note of opened chapters, which read those records,
 * and the caller's callback last. RequestCrazyInfo is the short path, which refreshes the crazy
 * lobby alone.
 */
#include "server/requests/ChapterInfoRequest.h"

#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DCrazyLobby.h"
#include "model/records/DEventList.h"
#include "model/records/DFriend.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "model/records/DVisit.h"
#include "model/settings/UserStorage.h"
#include "server/GSApi.h"
#include "server/requests/LeagueNews.h"

#include <numeric>

namespace {

namespace Stored = UserStorage::Game;

void ReadLobbyRecords(const Dict& reply) {
    using namespace Reading;
    // A key that the reply lacks leaves its record as it was.
    const auto update = [&](std::string_view key, auto& record) {
        if (reply.Has(key)) record->UpdateByJson(DictOf(reply[key]));
    };
    update("adv", G.LOBBY_ADV);
    update("cra", G.LOBBY_CRA);
    update("rac", G.LOBBY_RAC);
    update("visit", G.VISIT);
    G.EVENT->isOpened = ReadOr(reply, "hasEvent", false);
    if (reply.Has("aumr") && reply["aumr"].Is<Dict>()) Require(reply, "aumr", G.monthlyReward);
    // Emptied before reading, so that promotions from an earlier reply do not linger.
    G.promotionRewards.clear();
    Read(reply, "cpr", G.promotionRewards);
    for (const Value& each : ListOf(reply.Has("friends") ? reply["friends"] : Value())) {
        G.FRIENDS->AddByServer(DictOf(each));
    }
    for (const Value& each : ListOf(reply.Has("invited") ? reply["invited"] : Value())) {
        G.FRIENDS->UpdateInvitedUser(DictOf(each));
    }
}

// A player who has come this far on another device need not watch the earlier chapters open.
void NoteOpenedChapters() {
    constexpr int BeyondTutorials = 12;
    const int cleared = G.ME->finalClearedStageId, opened = G.LOBBY_ADV->openedChapterId;
    const bool lacksChapters = (cleared >= 1 || opened >= 2) && Stored::openedChapterIds().empty();
    const bool lacksTutorials = cleared >= BeyondTutorials && Stored::tutorial().empty();
    if (!lacksChapters && !lacksTutorials) return;

    // With 3 as the opened chapter the stored list becomes 0, 1, 2, without 3 itself. The floor of
    // 0 matters because a negative number would turn into a huge vector size.
    std::vector<int> ids(std::max(opened, 0));
    std::iota(ids.begin(), ids.end(), 0);
    Stored::openedChapterIds.Set(ids);
}

}  // namespace

void ChapterInfoRequest::RequestInfo(int advChapterID, int crazyChapterID, OnMaps onSuccess, Action onFail) {
    // Kept in members because the answer arrives in OnLobby. A second request before then would
    // replace both.
    onSuccess_RequestChapterInfo = std::move(onSuccess);
    this->advChapterID = advChapterID;

    DRequestParam rp;
    rp.Add("chapter", advChapterID);
    rp.Add("crazy", crazyChapterID);
    // Just one of the two keys goes out: "fall" while no friends are held, otherwise the id list
    // for updating them.
    G.FRIENDS->users.empty() ? rp.Add("fall", "1") : rp.Add("friend", G.FRIENDS->GetFriendIdListForUpdate());
    GSApi::impl().GetGameLobby(rp, {this, &ChapterInfoRequest::OnLobby}, [onFail](TYPE_ERROR_MSG) { onFail(); });
}

void ChapterInfoRequest::RequestCrazyInfo(int chapterID, OnMap onSuccess, Action onFail) {
    onSuccess_RequestCrazyInfo = std::move(onSuccess);
    DRequestParam rp;
    rp.Add("crazy", chapterID);
    GSApi::impl().GetCrazyLobby(rp, {this, &ChapterInfoRequest::OnCrazyLobby}, [onFail](TYPE_ERROR_MSG) { onFail(); });
}

void ChapterInfoRequest::OnLobby(const Dict& reply) {
    ReadLobbyRecords(reply);
    ReadLeagueNews(Reading::Section(reply, "rewardLeague"));
    NoteOpenedChapters();
    // Stored only once the server has answered, so a failed request leaves the earlier value.
    Stored::lastEnteredChapterId.Set(advChapterID);
    onSuccess_RequestChapterInfo(G.LOBBY_ADV->map, G.LOBBY_CRA->map);
}

void ChapterInfoRequest::OnCrazyLobby(const Dict& reply) {
    G.LOBBY_CRA->UpdateByJson(Reading::Section(reply, "cra"));
    onSuccess_RequestCrazyInfo(G.LOBBY_CRA->map);
}
