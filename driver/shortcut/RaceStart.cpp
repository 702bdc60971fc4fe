/*
 * Sets up a race whose rivals are known. Recordings are written into the ghost table, the server's
 * answer to the start is fetched, and `StartRaceFrom` takes the game on from it. The table and the
 * next track have to be in place before the server is asked.
 */
#include "driver/shortcut/RaceStart.h"

#include "driver/shortcut/Ask.h"
#include "model/DRequestParam.h"
#include "model/RaceData.h"
#include "model/settings/GameSettings.h"
#include "play/StageStart.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "server/balance/Races.h"
#include "storage/sql/SQLiteConnection.h"

namespace Shortcut {
namespace {

// The server starts no race without a recording, and a recording of nothing makes no car.
const Recording Nobody{"0|1|1||0@", 60};

void Record(const std::vector<Recording>& ghosts) {
    std::string sql = "DROP TABLE IF EXISTS ghosts; CREATE TABLE ghosts(id, stage, time, cid, pid, data);";
    for (const int stage : Balance::RACE_STAGES) {
        int run = 0;
        for (const auto& [ghost, seconds] : ghosts) {
            // Ids stay apart for up to ten recordings per track: the third one of track 30001 gets
            // 300012, while an eleventh would get 300020, the first id of 30002. Times are in
            // milliseconds.
            sql += fmt::format("INSERT INTO ghosts VALUES ({}, {}, {}, 1, 1, '{}');", stage * 10 + run++, stage,
                               static_cast<int>(seconds * 1000), ghost);
        }
    }
    SQLiteConnection database;
    database.Open(RaceData::FileName, "");
    database.Execute(sql);
}

Dict AnswerToStart(bool isLeague, const std::string& boost) {
    DRequestParam rp;
    rp.Add("boost", boost);
    // This answer is dropped; a refusal throws here, before a start is asked for.
    Ask([&](auto... answers) {
        isLeague ? GSApi::impl().GetRaceRanks(answers...) : GSApi::impl().PrepareRace2Mode(answers...);
    });
    return Ask([&](auto... answers) {
        isLeague ? GSApi::impl().StartRace5Mode(rp, answers...) : GSApi::impl().StartRace2Mode(rp, answers...);
    });
}

}  // namespace

Dict AskForRace(const std::vector<Recording>& ghosts, bool isLeague) {
    GameSettings::instance().raceHost = "";  // or newer recordings would be asked for first
    Record(ghosts);
    return AnswerToStart(isLeague, "000");
}

void StartRace(const std::vector<Recording>& ghosts, bool isLeague) {
    StartRaceFrom(AskForRace(ghosts, isLeague));
}

void StartRaceOn(int track, const std::optional<std::vector<Recording>>& rivals, const std::string& boost) {
    GameSettings::instance().raceHost = "";
    // Without a list the table stays as it is; an empty list means a race alone.
    if (rivals) Record(rivals->empty() ? std::vector<Recording>{Nobody} : *rivals);
    // Replaces the whole list, so that this track is the one left to choose.
    GSApi::local().Edit([&](PlayerData& player) { player.uAccountData.raceNextStages = {track}; });
    StartRaceFrom(AnswerToStart(true, boost));
}

}  // namespace Shortcut
