// A result panel over a short road, whatever led to it, and what a player does there.
#pragma once

#include "engine/input/Input.h"
#include "panels/modes/result/sequence/ResultHost.h"
#include "support/run/StageRun.h"
#include "support/run/Visit.h"

/// What the account owns that a result can add to: coins, gems, race keys and the three boosters.
using Wealth = std::array<int, 6>;
Wealth WealthNow();
Wealth operator+(Wealth wealth, const std::vector<DReward>& rewards);

class Ceremony : public StageRun {
public:
    // None of these runs a frame.
    static void TouchTheMiddle();
    static void Strike(engine::Key key);

    /// Runs the frame in which the game hears of it.
    void Press(const std::string& button);
    /// Lets the phase that runs play to its end.
    void AwaitPhase();
    /// One frame of a player who never hurries, but goes on when the ceremony waits.
    void WatchAFrame();
    void WatchToTheEnd();

    /// By its path below the panel's card.
    Object& Part(const std::string& path) const;
    /// Active, and at its full size.
    bool Shows(const std::string& path) const;
    std::string TextOf(const std::string& path) const;
    int Heard(const std::string& event) const { return static_cast<int>(std::ranges::count(log_, event)); }

    Ref<ResultHost> panel;

protected:
    Ceremony(const SmallMap& map, const StageEntry& entry);

private:
    std::vector<std::string> log_;
};
