/*
 * Keeps the player's race times for each stage and picks opponents around their mean. AddRaceTime
 * writes "stage:time" entries into the account, and GetRaceTimeAverage reads them back as a mean
 * or as NoAverage. Both ChooseFor functions go through Choose, which moves the runs into a Picker,
 * sorted by time, and draws from the part below or above the average.
 */
#include "server/rules/races/GhostRules.h"

#include "core/collections/ListExtensions.h"
#include "engine/base/Text.h"
#include "server/balance/Races.h"

#include <cmath>
#include <numeric>

namespace GhostRules {
namespace {

constexpr int TimesKept = 5;
constexpr int NearestRuns = 20;

/// Of an entry "stage:time"; none when it is another stage's.
std::optional<int> TimeOn(int stageId, std::string_view entry) {
    // The colon belongs to the prefix: without it, stage 1 would also match "12:65000".
    const std::string prefix = fmt::format("{}:", stageId);
    return entry.starts_with(prefix) ? engine::ParseInt(entry.substr(prefix.size())) : std::nullopt;
}

std::vector<int> TimesOn(int stageId, const std::vector<std::string>& entries) {
    std::vector<int> times;
    for (const std::string& entry : entries) {
        if (const std::optional<int> time = TimeOn(stageId, entry)) times.push_back(*time);
    }
    return times;
}

// The list must not be empty: AddRaceTime comes here with five times at least, GetRaceTimeAverage
// after its own test. The sum starts from 0.0 and is made in double, so it cannot overflow an int.
int RoundedMean(const std::vector<int>& times) {
    return static_cast<int>(std::nearbyint(std::accumulate(times.begin(), times.end(), 0.0) / times.size()));
}

/// Picks runs, each at most once. The database could do this, but its chance cannot be seeded.
class Picker {
public:
    explicit Picker(std::vector<ghosts> runs) : left_(std::move(runs)) {
        std::ranges::stable_sort(left_, {}, &ghosts::time);
    }

    void TakeAny(int count) { Take(count, 0, size()); }

    // When there are too few on that side of the time, the nearest on its other side make up for them.
    void TakeFaster(int count, int time) {
        // A run with exactly this time is on neither side: with 50, 60, 70 and 80 against 70, the
        // faster ones are at positions 0 and 1, the slower one at 3.
        const int missing = Take(count, 0, CountBelow(time));
        // Something is missing only once the faster runs are used up, so the front of the list now
        // holds the nearest.
        Take(missing, 0, std::min(size(), NearestRuns));
    }
    void TakeSlower(int count, int time) {
        // Added in 64 bits, since the largest int plus one would overflow.
        const int missing = Take(count, CountBelow(std::int64_t{time} + 1), size());
        Take(missing, std::max(0, size() - NearestRuns), size());
    }

    std::vector<ghosts> taken;

private:
    int size() const { return static_cast<int>(left_.size()); }
    int CountBelow(std::int64_t time) const {
        return static_cast<int>(std::ranges::lower_bound(left_, time, {}, &ghosts::time) - left_.begin());
    }

    /// From the positions [first, end). Gives how many of `count` were not to be had.
    int Take(int count, int first, int end) {
        // Each run that is taken is erased, so the end moves down with the count. Three wanted
        // from two positions take both and give 1.
        for (; count > 0 && first < end; --count, --end) {
            const auto run = left_.begin() + Zelkin::MathUtil::RandomRange(first, end - 1);
            taken.push_back(std::move(*run));
            left_.erase(run);
        }
        return count;
    }

    std::vector<ghosts> left_;  // the fastest first
};

std::vector<ghosts> Choose(std::vector<ghosts> runs, int average, int faster, int slower) {
    Picker picker(std::move(runs));
    if (average == NoAverage) {
        picker.TakeAny(faster + slower);
    } else {
        // The faster runs go in first; ChooseForTournament relies on this when it takes the front
        // for the faster one.
        picker.TakeFaster(faster, average);
        picker.TakeSlower(slower, average);
    }
    return std::move(picker.taken);
}

}  // namespace

void AddRaceTime(UAccountData& account, int stageId, int time) {
    std::vector<std::string>& entries = account.raceTimes;
    const std::vector<int> times = TimesOn(stageId, entries);
    if (std::ssize(times) >= TimesKept) {
        // Rebuilds the list without this stage's entries. Times of 60000, 61000, 62000, 63000 and
        // 64000 become one of 62000, and the new time is then the second.
        for (std::string& entry : std::exchange(entries, {})) {
            if (!TimeOn(stageId, entry) && !ListExtensions::Has(entries, entry)) entries.push_back(std::move(entry));
        }
        entries.push_back(fmt::format("{}:{}", stageId, RoundedMean(times)));
    }
    entries.push_back(fmt::format("{}:{}", stageId, time));
}

int GetRaceTimeAverage(const UAccountData& account, int stageId) {
    const std::vector<int> times = TimesOn(stageId, account.raceTimes);
    return times.empty() ? NoAverage : RoundedMean(times);
}

std::optional<ghosts> ChooseForTournament(std::vector<ghosts> runs, int average, int step) {
    const std::vector<ghosts> pair = Choose(std::move(runs), average, 1, 1);
    if (pair.empty()) return std::nullopt;
    const bool faster =
        Zelkin::MathUtil::RandomBool(ListExtensions::Get(Balance::TOURNAMENT_GHOST_TOP_PROBS, step - 1));
    return faster ? pair.front() : pair.back();
}

std::vector<ghosts> ChooseForLeague(std::vector<ghosts> runs, int average, int league) {
    const int faster = Balance::LEAGUE_GHOSTS_TOP.at(league - 1);
    return Choose(std::move(runs), average, faster, LeagueOpponents - faster);
}

}  // namespace GhostRules
