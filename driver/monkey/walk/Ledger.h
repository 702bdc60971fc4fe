// Keeps the player's books: nothing may grow unless the server has granted a reward, a run has earned it, a video has
// been watched or it has been paid for.
#pragma once

#include "Common.h"
#include "driver/monkey/walk/Holdings.h"

#include <optional>
#include <set>

class Ledger : public engine::Tracked {
public:
    /// Once in every session.
    void Open();
    /// Throws when something has grown by more than it may have since the last time.
    void Balance();

private:
    void OnLog(const std::string& line);
    void OnEvent(const std::string& event);

    /// What the player may have bought since, and the keys that time may have brought.
    int CameBy(TYPE_REWARD kind, const Holdings& now) const;

    Holdings granted_;     // since the last time
    Holdings promised_;    // until it comes
    bool hasRun_ = false;  // and may bring home its coins
    std::optional<Holdings> before_;
    std::set<size_t> known_;  // digests of all that there have been: a copy from the cloud brings one back
    std::string file_;
    int balancedAt_ = 0;
};
