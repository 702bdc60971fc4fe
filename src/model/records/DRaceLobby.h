// The weekly league, the race that is about to be run against recorded ghosts, and the player's past races.
#pragma once

#include "model/CheckedPtr.h"
#include "model/enums/Play.h"
#include "model/records/DMap.h"
#include "model/records/DUser.h"

struct DRaceStage {
    explicit DRaceStage(const Dict& json) { UpdateByJson(json); }

    /// Recordings are downloaded: a ghost whose recording cannot be read is logged and left out of the race.
    void UpdateByJson(const Dict& json);

    int leagueId = 0;
    std::string leagueIcon, leagueName;  // no reply fills them
    int id = 0;
    int heart = 0;
    TYPE_PVP type{};
    std::string rtid;  // goes back with the result
    int turn = 0;
    int ghostMax = 0;                                // the number of opponents
    std::string ghostFiles;                          // their file ids, joined by ","
    std::vector<CheckedPtr<DUserGhost>> ghostUsers;  // the fastest first
    CheckedPtr<DMap> map;

private:
    void ReadGhosts(const List& ghosts);
};

struct DRaceLobby {
    void UpdateByJson(const Dict& json);

    /// Seconds until the league's week ends; negative once it has.
    int remainTime() const;

    int score = 0;
    int week = 0;
    int rank = 0;
    int reset = 0;                 // the end of the week, in UTC seconds since 1970
    CheckedPtr<DRaceStage> stage;  // of the last race that was started
    std::vector<CheckedPtr<DUserPvp>> ranks;
};

struct DRaceRecord {
    DRaceRecord() = default;
    explicit DRaceRecord(const Dict& json);

    int recorded = 0;  // when
    int map = 0;
    int rank = 0;
    float laptime = 0;  // seconds
    int users = 0;      // opponents
};
