// Who is at the wheel: the exact drivers that prove a map, and the human ones that measure it.
#pragma once

#include <array>
#include <string_view>

struct Driver {
    static constexpr float Reaction = 0.35f;      // seconds before a human acts on what comes into view
    static constexpr float QuickestTaps = 0.15f;  // seconds between two of a human's taps
    static constexpr float Lapse = 0.25f;         // seconds by which a human is now and then late

    bool isHuman() const { return tapError > 0; }

    std::string_view name;
    float tapError = 0;  // seconds: the standard deviation
    float lapseChance = 0;
    bool usesFever = false;
    float turnsEarlyBy = 0;  // blocks
    int dozesAtFlag = 0;     // counted from 1: there it stops tapping, until it has been brought back
    bool isAsleep = false;   // never taps at all
    int way = 0;             // that it means to take: see `Route::Way`
    bool isCoached = false;  // plays the stage for the first time
    int car = 1, pet = 1;
};

namespace Drivers {

inline constexpr Driver Exact{.name = "exact"};
inline constexpr Driver Slowest{.name = "slowest", .turnsEarlyBy = 0.5f};
inline constexpr Driver Fastest{.name = "fastest", .usesFever = true, .car = 51, .pet = 61};  // the most Fever
inline constexpr Driver Ace{.name = "ace", .tapError = 0.025f, .usesFever = true};
inline constexpr Driver Keen{.name = "keen", .tapError = 0.045f, .lapseChance = 1 / 200.f, .usesFever = true};
inline constexpr Driver Casual{.name = "casual", .tapError = 0.07f, .lapseChance = 1 / 50.f, .usesFever = true};
inline constexpr Driver Novice{.name = "novice", .tapError = 0.1f, .lapseChance = 1 / 50.f, .usesFever = true};

inline constexpr std::array All = {Exact, Slowest, Fastest, Ace, Keen, Casual, Novice};

}  // namespace Drivers
