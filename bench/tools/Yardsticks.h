// What every figure about drawing is put beside, so that it means the same on any machine.
//
//     OpenUnseenWindow();
//     ...
//     ReportPace("a page that scrolls", Pace::Of(300, engine::RunFrame), "0.33");
#pragma once

#include "Pace.h"
#include "engine/math/Math.h"

#include <string_view>

struct Yardstick {
    Pace pace;
    double megabytes = 0;  // at the peak
};

// Each is measured once, in a process of its own.

/// Our own window and loop, with nothing to draw.
const Yardstick& EmptyWindow();
/// A bare window that draws one texture over all of its 540 × 960 pixels.
const Yardstick& OneLayer();

/// The game's window at the default quality, for this session. It is seen only if SDL_VIDEODRIVER says so.
void OpenUnseenWindow(glm::ivec2 size = {540, 960});
/// The frames a second, their cost, and their share of one layer's, for which there may be an aim.
void ReportPace(std::string_view what, const Pace& pace, std::string_view aim = "");

/// With this option and a number of frames, the benchmark program is the empty window.
inline constexpr std::string_view EmptyWindowOption = "--empty-window";
void ShowEmptyWindow(int frames);
