// The league and the tournament: stages, points, sizes, how the other members are simulated, titles and rewards.
#pragma once

#include "server/Records.h"

#include <array>
#include <map>
#include <string_view>

namespace Balance {

inline constexpr std::array RACE_STAGES{
    30001, 30002, 30003, 30004, 30005, 30006, 30007, 30008,  //
    31001, 31002, 31003, 31004, 31005, 31006, 31007, 31008,  //
    32001, 32002, 32003, 32004, 32005, 32006, 32007, 32008,
};
/// League points by finishing place. A race that is never reported counts as the last place.
inline constexpr std::array RACE_SCORES{10, 7, 3, 0, -2};

inline constexpr int LAST_LEAGUE = 9;
inline constexpr int LEAGUE_MEMBERS = 100;             // the player included
inline constexpr int LEAGUE_DURATION = 11400;          // seconds
inline constexpr int LEAGUE_SIM_INITIAL_PLAY_MIN = 7;  // chances of a race that a member has had at the start
inline constexpr int LEAGUE_SIM_DURATION = 120;        // seconds of one simulated step
/// The chance that a member gets on in the adventure during a step.
inline constexpr float LEAGUE_SIM_UPDATE_STAT_PROB = 0.09f;
/// The weights of a simulated race's finishing places.
inline constexpr std::array LEAGUE_SIM_SCORE_WEIGHTS{10, 10, 10, 10, 10};

// By league less one.
/// The chance that a member races during a step.
inline constexpr std::array LEAGUE_SIM_UPDATE_SCORE_PROBS{0.2f, 0.25f, 0.3f, 0.4f, 0.45f, 0.5f, 0.6f, 0.65f, 0.7f};
/// How many of the four ghosts are faster than the player usually is.
inline constexpr std::array LEAGUE_GHOSTS_TOP{1, 1, 1, 2, 2, 2, 3, 3, 3};
inline constexpr std::array<std::string_view, 9> l10nLeagueTitles{
    "@race.cup.bronze.c", "@race.cup.bronze.b", "@race.cup.bronze.a",  //
    "@race.cup.silver.c", "@race.cup.silver.b", "@race.cup.silver.a",  //
    "@race.cup.gold.c",   "@race.cup.gold.b",   "@race.cup.gold.a",
};
inline constexpr std::array<std::string_view, 9> leagueIcons{
    "bronze-c", "bronze-b", "bronze-a", "silver-c", "silver-b", "silver-a", "gold-c", "gold-b", "gold-a",
};

/// By league, then by final place. Places above 50 earn nothing.
const std::map<int, std::map<int, CReward>>& LEAGUE_REWARDS();

inline constexpr int TOURNAMENT_WAIT = 600;    // seconds between two tournaments
inline constexpr int TOURNAMENT_MEMBERS = 16;  // the player included

// By step less one.
/// The racers left.
inline constexpr std::array TOURNAMENT_DEPTH{16, 8, 4, 2};
/// The chance of meeting the faster of two ghosts.
inline constexpr std::array TOURNAMENT_GHOST_TOP_PROBS{0.4f, 0.5f, 0.5f, 0.6f};
inline constexpr std::array<std::string_view, 4> l10nTournamentTitles{
    "@vyx.race.tournament.16R",
    "@vyx.race.tournament.8R",
    "@vyx.race.tournament.4R",
    "@vyx.race.tournament.2R",
};

}  // namespace Balance
