// What a program has done to its files, written down where its killing cannot reach: whoever has killed it can tell
// whether a finished write is still there, and whether one under way is there as a whole or not at all.
#pragma once

#include "engine/platform/DiskFolder.h"

#include <array>
#include <atomic>
#include <filesystem>

class Journal {
public:
    /// Shared with the processes that are forked later.
    static Journal& Share();

    /// In place of the session's files, in the same folder.
    void Watch(const std::filesystem::path& folder);
    /// After the killing. Throws when a file is not what it should be.
    void Check(const std::filesystem::path& folder);

    std::atomic<bool> isWriting = false;
    std::atomic<int> milestone = 0;  // how far the program has come; its own to choose

private:
    class WatchedFolder;
    struct File {
        std::array<char, 120> name;
        size_t now, next;  // digests of its content; 0 for none
    };

    void Begin(std::string_view name, size_t digest);
    void Finish();

    std::array<File, 200> files_;
    int count_ = 0;
};
