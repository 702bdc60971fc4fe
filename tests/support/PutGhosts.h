// The race database on the device, made by hand: a race cannot start without one.
#pragma once

#include "server/balance/Races.h"
#include "storage/sql/SQLiteConnection.h"

/// Makes the race database anew, with six runs of 40 to 45 seconds on every stage; then the statements work on it.
inline void PutGhosts(const std::string& statements = "") {
    std::string sql =
        "CREATE TABLE ghosts(id INTEGER, stage INTEGER, time INTEGER, cid INTEGER, pid INTEGER, data TEXT);";
    for (int stage : Balance::RACE_STAGES) {
        for (int run = 0; run < 6; ++run) {
            sql += fmt::format("INSERT INTO ghosts VALUES ({0}{1}, {0}, 4{1}000, 3, 4, 'i|3|4@go@');", stage, run);
        }
    }
    SQLiteConnection database;
    database.Open("race", "");
    database.Execute(sql + statements);
}
