/*
 * Reports a tournament race or a league race. Each request gathers its own keys and a text of the
 * finishing order, and RaceReport adds the rank and the player's ghost, if there is one, to the
 * common play report. The tournament sorts the ghosts first, while the league takes them as the
 * stage holds them.
 */
#include "server/requests/RequestRaceClear.h"

#include "core/collections/ArrayExtensions.h"
#include "core/text/Format.h"
#include "model/G.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "server/GSApi.h"
#include "server/requests/PlayReport.h"
#include "ui/PopupControl.h"

namespace {

// Puts the player at the place given by the result's rank and fills the other places with ghosts
// in the order received. With rank 2 and the ghosts A and B, the order is A, player, B. A place
// for which no ghost is left gets no entry.
std::string FinishingOrder(const std::vector<CheckedPtr<DUserGhost>>& ghosts) {
    constexpr int MostRacers = 6;
    constexpr char Entry[] = "{0},{1},{2:0.000},{3}";

    std::vector<std::string> entries;
    auto next = ghosts.begin();
    // Stretches to the player's rank when that lies beyond the ghosts' places: with `ghostMax` 1
    // and rank 3, the loop runs to 3 and not to 2.
    const int last = std::max(G.LOBBY_RAC->stage->ghostMax + 1, Game.result->rank);
    for (int place = 1; place <= std::min(MostRacers, last); ++place) {
        if (place == Game.result->rank) {
            entries.push_back(Format(Entry, G.ME->uid, 1, Game.result->time, "-"));
        } else if (next != ghosts.end()) {
            const DUserGhost& ghost = **next++;
            entries.push_back(Format(Entry, ghost.uid, ghost.finished ? 1 : 0, ghost.time, ghost.filename));
        }
    }
    return ArrayExtensions::Join(entries, "|");
}

/// `ofTheMode` are the keys that only one of the two reports has.
DRequestParam RaceReport(Dict ofTheMode, const std::string& ranks) {
    const DGameResult& result = *Game.result;
    ofTheMode.Set("rank", result.rank);
    ofTheMode.Set("ranks", ranks);
    if (!result.ghost.empty()) ofTheMode.Set("ghost", result.ghostData());
    return PlayReport(G.LOBBY_RAC->stage->id, ofTheMode);
}

}  // namespace

void RequestRace2Clear::Request(GSApiImpl::OnSuccess onSuccess, GSApiImpl::OnError onError) {
    PopupControl::ToggleMiniLoadingPopup(true);
    const DRaceStage& stage = *G.LOBBY_RAC->stage;
    Dict duel{{"raceType", static_cast<int>(stage.type)}};
    if (!stage.rtid.empty()) duel.Set("rtid", stage.rtid);
    GSApi::impl().ReportRace2ModeResult(RaceReport(duel, GetRankResult()), onSuccess, onError);
}

std::string RequestRace2Clear::GetRankResult() {
    std::vector<CheckedPtr<DUserGhost>> ghosts = G.LOBBY_RAC->stage->ghostUsers;
    // Ghosts that tie keep the stage's order. The sort works on a copy of the list, so the stage's
    // own stays as it was.
    std::ranges::stable_sort(ghosts, [](const auto& a, const auto& b) { return a->IsAheadOf(*b); });
    return FinishingOrder(ghosts);
}

void RequestRace5Clear::Request(GSApiImpl::OnSuccess onSuccess, GSApiImpl::OnError onError) {
    PopupControl::ToggleMiniLoadingPopup(true);
    const Dict league{{"league", G.LOBBY_RAC->stage->leagueId}};
    GSApi::impl().ReportRace5ModeResult(RaceReport(league, GetRankResult_race5()), onSuccess, onError);
}

std::string RequestRace5Clear::GetRankResult_race5() {
    return FinishingOrder(G.LOBBY_RAC->stage->ghostUsers);
}
