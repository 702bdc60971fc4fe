// The game as it stands before its first scene, and with a player signed in.
#pragma once

#include "Boot.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "flow/login/GSLogin.h"
#include "model/G.h"
#include "storage/sql/SQLiteManager.h"
#include "support/Testing.h"

inline void StartGame() {
    Boot();
    G.InitEngineSetting();
}

/// Ends the session; the next one has this folder of the scratch folder as its data folder.
inline void RestartIn(const std::string& folder) {
    RestartSession();
    engine::Files::Use(std::make_unique<engine::DiskFolder>(ScratchFolder() / folder));
}

/// As the title does it.
inline void SignIn() {
    SQLiteManager::instance().Connect("zelkin");
    G.MakeSharedRecords();
    GSLoginImpl& login = GSLogin::impl();
    login.CheckAccounts([&](bool, const auto& found) {
        login.CheckPlatforms(found, [&](bool, const auto& account) { login.Login(account, {}); });
    });
}

/// The bytes of every file below the folder, by path.
inline std::map<std::string, std::string> FilesBelow(const std::filesystem::path& folder) {
    std::map<std::string, std::string> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file()) files[entry.path().lexically_relative(folder)] = ReadFile(entry);
    }
    return files;
}
