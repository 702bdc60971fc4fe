/*
 * Asks the server for the league's ranks and shows them with the player's own row as the scroll
 * target. One reply refreshes the lobby record and fills the rows; then the loading popup closes
 * and the caller is told true, or false after an error.
 */
#include "panels/modes/race/league/GlobalRaceRankList.h"

#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "panels/social/ranking/LeagueRows.h"
#include "server/GSApi.h"
#include "ui/PopupControl.h"

void GlobalRaceRankList::Init(Delegate<void(bool)> onInit) {
    const auto onReply = [=, this](const Dict& reply) {
        ShowRanks(reply);
        PopupControl::ToggleMiniLoadingPopup(false);
        onInit(true);
    };
    const auto onError = [onInit](TYPE_ERROR_MSG) {
        PopupControl::ToggleMiniLoadingPopup(false);
        onInit(false);
    };
    PopupControl::ToggleMiniLoadingPopup(true);
    GSApi::impl().GetRaceRanks({this, onReply}, onError);
}

void GlobalRaceRankList::ShowRanks(const Dict& reply) {
    G.LOBBY_RAC->UpdateByJson(reply["rac"].AsDict());
    DataList records;
    int target = 0;
    for (const Value& member : reply["ranks"].AsList()) {
        DUser user;
        user.UpdateByJson(member.AsDict());
        const auto entry = std::make_shared<ItemGlobalRankList::Entry>(std::ssize(records), std::move(user));
        // Without a row of the player's own the target stays 0, the top. If the fourth entry is
        // the player, it is 3.
        if (entry->isMe()) target = entry->dataID;
        records.push_back(entry);
    }
    emptyRaceGlobalRankNotice->Init(records.empty());
    // The exchange yields false just once, so the list is built on the first reply and refilled on
    // later ones.
    if (!std::exchange(isInitialized_, true))
        return InitWithSortToShowTarget("Scene/PanelItems/ItemGlobalRankList", std::move(records), target);
    // This runs after the method has returned, hence the copies of the rows and the target.
    engine::Routines::After(engine::EndOfFrame(), {this, [=, this] {
                                                       SetDataList(records);
                                                       SortToShowPerfectly(target);
                                                   }});
}
