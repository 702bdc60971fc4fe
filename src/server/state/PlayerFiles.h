// The player's four state files in the writable folder: JSON under the data cipher. They change together or not at all.
// The last four that were sound are kept once more in "spare/", for the day when one is damaged or lost.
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

    /// A damaged file is reported and moved aside. When one is damaged or missing, the four spare ones take the place
    /// of all four. Where those are not whole either, it alone gives way to its spare, or else its record starts anew.
    /// Throws `FileError` for a file that cannot be got at, and for four that were saved under another data key: they
    /// may be sound, and must not be replaced.
    PlayerData Load(const CAccountData& identity, int now);

    /// Writes the files whose content has changed, or which somebody has deleted. What a failed write should have held
    /// goes out with the next save.
    void Save(const PlayerData& player);

    /// The last save has failed.
    bool isBehind() const { return isBehind_; }
    /// By path, the JSON that the files should hold. Empty unless we are behind.
    std::map<std::string, std::string> Unsaved() const;

    /// Renews the spare files, if all four here are sound. `Load` does so too.
    static void KeepSpares();

    /// The spare files too.
    void Clear();

private:
    void ReadJson(const std::string& path);
    void FallBackOnSpares();
    template <class Record>
    std::optional<Record> Read(const std::string& path) const;

    std::map<std::string, std::string> stored_;  // by path: the JSON that the file holds, unless we are behind
    bool isBehind_ = false;
};
