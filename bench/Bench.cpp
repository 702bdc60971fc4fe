/*
 * Times work with the steady clock and prints one aligned line for each figure. SecondsPerCall
 * repeats the work in rounds long enough to time well; Report only formats, so callers scale
 * seconds to their own unit.
 */
#include "Bench.h"

#include <fmt/core.h>

#include <algorithm>
#include <array>
#include <chrono>

double SecondsFor(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

double SecondsPerCall(const std::function<void()>& work) {
    constexpr double shortestRound = 0.05;
    long calls = 1;
    // Takes calls by reference, so the rounds grow as it doubles: work of 1 ms is too short at 32
    // calls and settles at 64.
    const auto runRound = [&] {
        for (long call = 0; call < calls; ++call) work();
    };
    work();
    while (SecondsFor(runRound) < shortestRound) calls *= 2;

    std::array<double, 7> rounds;
    for (double& round : rounds) round = SecondsFor(runRound) / calls;
    std::ranges::sort(rounds);
    return rounds[rounds.size() / 2];
}

void Report(std::string_view what, double figure, std::string_view unit, std::string_view aim) {
    int decimals = figure >= 100 ? 0 : figure >= 10 ? 1 : figure >= 1 ? 2 : 3;
    fmt::print("  {:<68}{:>10.{}f} {:<6}{}{}\n", what, figure, decimals, unit, aim.empty() ? "" : "aim: ", aim);
    // Shows the line at once, even when the output goes into a pipe.
    std::fflush(stdout);
}
