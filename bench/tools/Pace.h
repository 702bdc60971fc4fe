// How fast frames come, and what each costs. It needs nothing of ours, so that the bare window can measure itself
// alike.
#pragma once

#include <chrono>
#include <cstdio>
#include <ctime>

struct Pace {
    /// What a program that measures itself prints before its two figures.
    static constexpr char Mark[] = "pace:";

    /// After one frame that is not counted, because it compiles the shaders.
    static Pace Of(int frames, auto&& runFrame) {
        runFrame();
        const auto start = std::chrono::steady_clock::now();
        const std::clock_t spent = std::clock();
        for (int frame = 0; frame < frames; ++frame) runFrame();
        const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
        return {frames / time.count(), 1000.0 * (std::clock() - spent) / CLOCKS_PER_SEC / frames};
    }

    void Print() const { std::printf("%s %f %f\n", Mark, framesPerSecond, milliseconds); }

    double framesPerSecond = 0;
    double milliseconds = 0;  // of processor time a frame, on all cores together
};
