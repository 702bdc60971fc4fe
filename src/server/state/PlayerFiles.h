// The player's four state files in the writable folder: JSON under the data cipher. They change together or not at all.
#pragma once

#include "server/state/PlayerData.h"

#include <map>
#include <string>

inline constexpr char PATH_DATA_USER[] = "rud.dat";
inline constexpr char PATH_DATA_ADVENTURE[] = "rad.dat";
inline constexpr char PATH_DATA_CRAZY[] = "rcr.dat";
inline constexpr char PATH_DATA_QUEST[] = "rqt.dat";

class PlayerFiles {
public:
    static constexpr const char* Paths[] = {PATH_DATA_USER, PATH_DATA_ADVENTURE, PATH_DATA_CRAZY, PATH_DATA_QUEST};

    /// Throws `FormatError` when `Load` would take a file of that path and content for damaged.
    static void Check(std::string_view path, std::string_view json);

    /// A missing file gives a new record. So does a damaged one, which is reported and moved aside.
    /// Throws `FileError` for a file that cannot be got at: it may be sound, and must not be replaced.
    PlayerData Load(const CAccountData& identity, int now);

    /// Writes the files whose content has changed. What a failed write should have held goes out with the next save.
    void Save(const PlayerData& player);

    void Clear();

private:
    template <class Record>
    std::optional<Record> Read(const std::string& path);

    std::map<std::string, std::string> stored_;  // by path: the JSON that the file is known to hold
};
