// What a player has: how far along, the money, the garage, the tickets.
#pragma once

#include "Common.h"

#include <map>

struct Purse {
    /// Of whoever is logged in.
    static Purse Now();

    /// "stage 12, 35 stars, 4074 coins": of everything that there is some of.
    std::string Text() const;
    /// "+2 cars, -50 gems"; empty when nothing has changed.
    std::string Since(const Purse& before) const { return Changes(before, true); }
    /// The same, and only of what has become less.
    std::string Lost(const Purse& before) const { return Changes(before, false); }

    std::map<std::string, int> amounts;

private:
    std::string Changes(const Purse& before, bool withGains) const;
};
