// The way through a stage and where to tap on it, as the map compiler has written them down (`routes/<id>.json` beside
// the program). A place on the way is its `along`: so many blocks from the start.
#pragma once

#include "Common.h"

#include <optional>
#include <string>
#include <vector>

struct Cue {
    NESTED_NAMED_ENUM(Deed, sign, jump, doubleJump, stop);
    NESTED_NAMED_ENUM(Until, nothing, clear, floor);

    Deed deed = Deed::sign;
    std::string what;    // the word of the map's source
    std::string source;  // its file and line
    float along = 0;
    float second = 0;  // blocks from a double jump's first tap to its second

    // What a stop waits for: that `length` blocks ahead are clear, or that a moving floor has come to `floorAt`.
    Until until = Until::nothing;
    float length = 0;
    Vec3 floorAt;
};

/// A straight stretch, which ends where the next one begins.
struct Leg {
    Vec3 at;
    int heading = 0;
    float along = 0;
};

struct Route {
    /// Of every stage that has a map, in order.
    static std::vector<int> Ids();
    /// Throws when the stage has none.
    static Route Load(int id);

    /// None for a car that is on no leg. Where two legs would do, it is on the one that is nearer to `before`.
    std::optional<float> Locate(Vec3 position, int heading, float before) const;
    /// Below 0 for what lies behind. In a ring only the last few blocks do: the rest is a lap ahead.
    float Distance(float from, float to) const;
    /// To the end of the leg.
    float StraightAhead(float from) const;

    /// The first at or after that place; `cues.size()` when there is none.
    size_t CueFrom(float along) const;
    size_t CueAfter(size_t cue) const;
    /// "gap1 at chapter01.yaml:41": the last cue up to that place, which is the one that a mishap there comes from.
    std::string Blame(float along) const;

    int id = 0;
    std::string name;
    std::string digest;  // changes with whatever decides the play
    float parSeconds = 0;
    int coins = 0;  // what those on the main route are worth
    int flags = 0;
    float length = 0;
    std::optional<float> ringFrom;  // round a boss, the way goes on here after its end
    std::vector<Leg> legs;
    std::vector<Cue> cues;
};
