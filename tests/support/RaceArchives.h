// What a host of race data serves.
#pragma once

#include "engine/platform/Files.h"
#include "storage/sql/SQLiteConnection.h"
#include "support/Zip.h"

inline constexpr char Ghosts[] = "CREATE TABLE ghosts(id, stage, time, cid, pid, data);";
inline constexpr char OneGhost[] = "INSERT INTO ghosts VALUES (1, 3001, 61000, 1, 1, 'run');";

inline std::string Database(const std::string& statements) {
    SQLiteConnection connection;
    connection.Open("made", "");
    connection.Execute(statements);
    return engine::Files::Read("made").value();
}
