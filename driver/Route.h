// The way through a stage and where to tap on it, as the map compiler has written them down (`routes/<id>.json` beside
// the program). A place on the way is its `along`: so many blocks from the start.
#pragma once

#include "Common.h"

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

struct Cue {
    NESTED_NAMED_ENUM(Deed, sign, jump, doubleJump, stop, watch);  // for the last, the driver finds the moment itself
    NESTED_NAMED_ENUM(Until, nothing, clear, floor);

    Deed deed = Deed::sign;
    std::string what;    // the word of the map's source
    std::string cause;   // of a death there: the chapter's own thing that is near, or `what`
    std::string source;  // its file and line
    int block = 0;       // with `source`, it tells one cue from all others, on whichever way it is met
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

struct Place {
    float along = 0;
    int way = 0;  // see `Route::Way`
};

struct Route {
    static constexpr float Overrun = 3;  // how far beyond its ends a leg still counts

    /// The game's own maps, or those of the proving ground, which take the place of some of them.
    enum class Shelf { game, ground };

    /// Of every stage that has a map, in order.
    static std::vector<int> Ids(Shelf shelf = Shelf::game);
    /// Throws when the stage has none.
    static Route Load(int id, Shelf shelf = Shelf::game);

    /// Once a session, before the stage is entered.
    void OfferItsMap() const;

    /// From start to finish: 0 is this one, and the others each take one of its forks.
    const Route& Way(int way) const { return way == 0 ? *this : forks.at(way - 1); }
    int wayCount() const { return 1 + static_cast<int>(forks.size()); }

    /// None for a car that is on no leg. Where two legs would do, it is on the one that is nearer to `before`.
    std::optional<float> Locate(Vec3 position, int heading, float before, float mostOverrun = Overrun) const;
    /// Below 0 for what lies behind. In a ring only the last few blocks do: the rest is a lap ahead.
    float Distance(float from, float to) const;
    /// To the end of the leg.
    float StraightAhead(float from) const;

    /// The first at or after that place; `cues.size()` when there is none.
    size_t CueFrom(float along) const;
    size_t CueAfter(size_t cue) const;
    /// "gap1 (block 52) at chapter01.yaml:41": the last cue up to that place, from which a mishap there comes.
    std::string Blame(Place place) const;
    /// Only the word, and that of the chapter's own thing where there is one.
    std::string Cause(Place place) const;
    const Cue* CueBehind(Place place) const;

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
    std::vector<Route> forks;
    std::filesystem::path package;  // where its map text lies, unless that is in the game's
};
