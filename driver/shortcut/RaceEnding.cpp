#include "driver/shortcut/RaceEnding.h"

#include "model/DRequestParam.h"
#include "model/records/DRaceLobby.h"
#include "model/records/DUserMe.h"
#include "play/Game.h"
#include "server/GSApi.h"
#include "server/balance/Races.h"
#include "server/requests/RequestRaceClear.h"
#include "storage/sql/SQLiteConnection.h"
#include "ui/PopupControl.h"

namespace Shortcut {
namespace {

// As many recorded runs on every track, in cars of their own.
void RecordRivals(int count) {
    std::string sql =
        "CREATE TABLE ghosts(id INTEGER, stage INTEGER, time INTEGER, cid INTEGER, pid INTEGER, data TEXT);";
    for (const int stage : Balance::RACE_STAGES) {
        for (int run = 1; run <= count; ++run) {
            sql += fmt::format("INSERT INTO ghosts VALUES ({0}{1}, {0}, {2}, {3}, {3}, 'i|{3}|{3}@');", stage, run,
                               41'000 + 1'370 * run, 8 * run);
        }
    }
    SQLiteConnection database;
    database.Open("race", "");
    database.Execute(sql);
}

Dict ReplyOf(auto request) {
    std::optional<Dict> reply;
    request([&reply](const Dict& json) { reply = json; }, [](TYPE_ERROR_MSG) {});
    PopupControl::ToggleMiniLoadingPopup(false);
    if (!reply) throw std::runtime_error("the server has refused a race");
    return *reply;
}

void Start(bool isLeague) {
    const Dict reply = ReplyOf([isLeague](auto... answers) {
        isLeague ? GSApi::impl().StartRace5Mode({}, answers...) : GSApi::impl().StartRace2Mode({}, answers...);
    });
    G.LOBBY_RAC->UpdateByJson(reply["rac"].AsDict());
    G.ME->rankPointBeforeRace = G.ME->racScore;
}

/// Just behind the ghost that was faster, or ahead of them all.
float TimeFor(int place) {
    const auto& ghosts = G.LOBBY_RAC->stage->ghostUsers;
    return place == 1 ? ghosts.at(0)->time - 1.23f : ghosts.at(place - 2)->time + 0.41f;
}

Dict Report(bool isLeague, int place, bool hasFinished) {
    Game.result = MakeChecked<DGameResult>();
    Game.result->Init({}, TimeFor(place), 17, hasFinished ? 2 : 0);
    Game.result->rank = place;
    return ReplyOf([isLeague](auto... answers) {
        isLeague ? RequestRace5Clear::Request(answers...) : RequestRace2Clear::Request(answers...);
    });
}

TYPE_POPUP PanelFor(bool isLeague, int place) {
    using enum TYPE_POPUP;
    constexpr int LastOnPodium = 3;
    if (isLeague) return place <= LastOnPodium ? gameClearRace5 : gameFailRace5;
    return place == 1 ? gameClearRace2 : gameFailRace2;
}

}  // namespace

Ref<PanelGameResultRace> EndRace(const RaceEnding& race) {
    const bool isLeague = race.tournamentStep == 0;
    RecordRivals(race.rivals);
    ReplyOf([isLeague](auto... answers) {
        isLeague ? GSApi::impl().GetRaceRanks(answers...) : GSApi::impl().PrepareRace2Mode(answers...);
    });
    for (int step = 1; step < race.tournamentStep; ++step) {
        Start(isLeague);
        Report(isLeague, 1, true);
    }
    Start(isLeague);
    Dict reply = Report(isLeague, race.place, race.hasFinished);
    if (race.onReply) race.onReply(reply);

    const auto panel = PopupControl::OpenPopup<PanelGameResultRace>(PanelFor(isLeague, race.place));
    if (!panel) throw std::runtime_error("the result of a race has no panel");
    panel->Init(reply, race.hasFinished);
    return panel;
}

}  // namespace Shortcut
