// The tournament's sixteen as the server tells of them, in the order of the bracket's slots.
#pragma once

#include "model/records/DUser.h"

#include <vector>

class Bracket {
public:
    struct Racer {
        /// Knocked out at that step or a later one, or never.
        bool lasted(int step) const { return result >= 0 || -result >= step; }

        DUser user;
        int result = 0;  // 0 or above: still in; -k: knocked out at step k
    };
    using Racers = std::vector<Racer>;

    /// From a reply's "tournament". `me` takes the player's slot.
    Bracket(const Dict& tournament, const DUser& me);

    int step() const { return step_; }
    /// Who has come as far as that step: sixteen, eight, four, two.
    Racers At(int step) const;
    /// Whom the player meets at the current step.
    const DUser& Opponent() const;

private:
    Racers slots_;
    int step_ = 0;
    int playersSlot_ = 0;
};
