/*
 * Measures requests to the game's local server, for an empty and a full account, in memory and on
 * disk. SignIn prepares the account, StartAndClear times two kinds of request, and BareWrite
 * writes the same files without the server, to compare. LobbyAndLeague runs on a virtual clock,
 * which it moves to give the server work. Each of these measurements begins with its own SignIn
 * and ends its session.
 */
#include "Bench.h"
#include "Boot.h"
#include "driver/shortcut/Account.h"
#include "engine/Frame.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "engine/time/Time.h"
#include "model/DRequestParam.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "server/balance/Races.h"
#include "server/rules/races/LeagueRules.h"
#include "storage/sql/SQLiteManager.h"

#include <unistd.h>

#include <climits>
#include <cstdio>

namespace {

namespace fs = std::filesystem;

constexpr int Noon = 1767268800;

// Given to the requests as their callback for errors. It throws, because a refused request could
// end early and pass for a quick one.
void Refused(TYPE_ERROR_MSG) {
    throw std::logic_error("the server refused a request of the benchmark");
}

DRequestParam Params(const Dict& values) {
    DRequestParam rp;
    for (const auto& [key, value] : values) rp.Add(key, value);
    return rp;
}

void Clear(int stage, int score) {
    const Dict play{{"stage", stage}, {"score", score}, {"time", "41.250"},
                    {"coin", 30},     {"star", 3},      {"mission", "1"}};
    GSApi::impl().ReportAdventureModeResult(true, Params(play), nullptr, Refused);
}

// Works on whatever files and clock are in use, so OnDisk and LobbyAndLeague set theirs before
// they call it.
void SignIn(bool full) {
    Boot();
    SQLiteManager::instance().Connect("zelkin");
    GSApiLocal& server = GSApi::local();
    server.CheckAccounts({}, nullptr, Refused);
    server.InitAccount({}, nullptr, Refused);
    // Gives the account 1,073,741,823 coins, so that it can pay for a booster in call after call.
    // The other half of the range leaves room for the coins that later clears add.
    server.ReportAdventureModeResult(false, Params({{"stage", 1}, {"coin", INT_MAX / 2}}), nullptr, Refused);
    if (!full) return;

    for (int stage = 1; stage <= 200; ++stage) Clear(stage, 100'000);
    Shortcut::UnlockAllUnits();
}

/// Seconds of the costliest kind of each: the start pays for a booster and the clear sets a record, so both must write.
std::pair<double, double> StartAndClear() {
    const DRequestParam start = Params({{"stage", 1}, {"boost", "100"}});
    // A full account already has 100,000 on stage 1. The first timed clear reports 100,001 and
    // each later one a point more, so that it beats the last.
    int score = 100'000;
    // Values in braces are worked out from left to right, so all the starts are timed before the
    // first clear.
    return {SecondsPerCall([&] { GSApi::impl().StartAdventureMode(false, start, nullptr, Refused); }),
            SecondsPerCall([&] { Clear(1, ++score); })};
}

/// Seconds to write the four files aside and rename them, with no server in between.
double BareWrite(const fs::path& folder, bool sync) {
    std::map<fs::path, std::string> files;
    for (const char* name : {PATH_DATA_USER, PATH_DATA_ADVENTURE, PATH_DATA_CRAZY, PATH_DATA_QUEST}) {
        // Read ahead of the timing, and while the session still stands, so that the bytes are
        // those the server has just written.
        files[folder / name] = engine::Files::Read(name).value();
    }
    // Lies in the same folder as the files, since a rename can't move a file to another file
    // system.
    const fs::path aside = folder / "aside";
    return SecondsPerCall([&] {
        for (const auto& [path, bytes] : files) {
            std::FILE* file = std::fopen(aside.c_str(), "wb");
            std::fwrite(bytes.data(), 1, bytes.size(), file);
            // Hands the bytes from the C library's buffer to the system. Without it, fsync would
            // miss those still in the buffer.
            std::fflush(file);
            if (sync) fsync(fileno(file));
            std::fclose(file);
            // Puts the same bytes back under the old name, so the account's files keep their
            // content.
            fs::rename(aside, path);
        }
    });
}

void InMemory(std::string_view account, bool full) {
    SignIn(full);
    const auto [start, clear] = StartAndClear();
    Report(fmt::format("{}, in memory: a start", account), start * 1e3, "ms", "below 0.2");
    Report(fmt::format("{}, in memory: a clear", account), clear * 1e3, "ms", "below 0.2");
    engine::EndSession();
}

/// With a league and a tournament running, whose 114 members are most of the account.
void LobbyAndLeague() {
    auto* clock = new engine::VirtualTime;
    // The time source is owned by Time from the second line on. This plain pointer only serves to
    // move the clock, and holds as long as that source is in use.
    clock->utc = Noon;
    engine::Time::Use(std::unique_ptr<engine::TimeSource>(clock));
    SignIn(true);
    GSApi::impl().PrepareRace2Mode(nullptr, Refused);
    GSApi::impl().GetRaceRanks(nullptr, Refused);
    const DRequestParam chapters = Params({{"chapter", 1}, {"crazy", 1}});
    const double lobby = SecondsPerCall([&] {
        // Goes back and forth between Noon and one second later: the time differs at each request,
        // yet never drifts away over thousands of calls.
        clock->utc += clock->utc == Noon ? 1 : -1;  // the tickets count down, so that each request has to write
        GSApi::impl().GetGameLobby(chapters, nullptr, Refused);
    });
    Report("a full account with league and tournament, in memory: the lobby", lobby * 1e3, "ms", "below 0.3");

    const GameTables tables = GameTables::LoadFB();
    PlayerData player{{.league = Balance::LAST_LEAGUE}};  // whose members race most
    ServerRequest request{tables, player, Noon};
    LeagueRules::MakeLeague(request);
    // A copy from before any race. Each timed call starts from it, or else only the first would
    // have anything to catch up on.
    const UAccountData fresh = player.uAccountData;
    // Moves the request from Noon to the end of the race, so that the whole of it is due at once.
    request.now = fresh.raceEndTime;
    const double catchUp = SecondsPerCall([&] {
        player.uAccountData = fresh;
        LeagueRules::GetRaceRanks(request, {});
    });
    Report("a league of 100 catches up on three hours and is ranked", catchUp * 1e3, "ms", "below 2");
    engine::EndSession();
}

void OnDisk(std::string_view account, bool full) {
    // The process id keeps two benchmarks that run at the same time out of each other's files.
    const fs::path folder = fs::temp_directory_path() / fmt::format("plimbo-bench-{}", getpid());
    engine::Files::Use(std::make_unique<engine::DiskFolder>(folder));
    SignIn(full);
    const auto [start, clear] = StartAndClear();
    // Has to come before EndSession, as it reads the account through the files in use.
    const double bare = BareWrite(folder, true);
    Report(fmt::format("{}, on disk: a start", account), start * 1e3, "ms");
    Report(fmt::format("{}, on disk: a clear", account), clear * 1e3, "ms");
    Report("  its four files written, synced and renamed by themselves", bare * 1e3, "ms");
    Report("  the same, not synced", BareWrite(folder, false) * 1e3, "ms");
    // With 12 ms for the slower request and 10 ms for the bare files, this gives 1.2.
    Report("  the slower request against the synced files", std::max(start, clear) / bare, "times", "within 1.5");
    engine::EndSession();
    // The folder goes only after the session that works in it has ended.
    fs::remove_all(folder);
}

}  // namespace

void BenchServer() {
    Log::PrintFrom(Log::Level::error);  // every reward is logged as a warning
    for (auto measure : {InMemory, OnDisk}) {
        measure("an empty account", false);
        measure("200 stages, 60 cars, 180 pets", true);
    }
    LobbyAndLeague();
    Log::PrintFrom(Log::Level::warning);
}
