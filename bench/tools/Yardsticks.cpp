/*
 * Runs yardstick programs as children, reads back the pace they print, and reports other paces as
 * shares of it. For the empty window the benchmark starts itself: EmptyWindow passes the option,
 * the child's main calls ShowEmptyWindow, and MeasureApart parses the printed line.
 */
#include "Yardsticks.h"

#include "Bench.h"
#include "Child.h"
#include "engine/Frame.h"
#include "engine/base/EventLog.h"
#include "engine/platform/App.h"
#include "engine/platform/Window.h"

#include <fmt/core.h>

#include <sstream>

namespace {

Yardstick MeasureApart(const Command& command) {
    Child child(command, 600);
    // The pipe still holds the output after the child has ended, so the pace can be read
    // afterwards.
    Yardstick stick{.megabytes = child.AwaitEnd()};
    std::istringstream(child.AwaitOutput(Pace::Mark)) >> stick.pace.framesPerSecond >> stick.pace.milliseconds;
    return stick;
}

}  // namespace

const Yardstick& EmptyWindow() {
    static const Yardstick stick = MeasureApart({"benchmark", std::string(EmptyWindowOption)});
    return stick;
}

const Yardstick& OneLayer() {
    static const Yardstick stick = MeasureApart({"one_layer"});
    return stick;
}

void OpenUnseenWindow(glm::ivec2 size) {
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    engine::App::Get().screenSize = size;
    engine::Window::Open("Benchmark");
}

void ReportPace(std::string_view what, const Pace& pace, std::string_view aim) {
    Report(what, pace.framesPerSecond, "fps");
    Report("  processor time a frame", pace.milliseconds, "ms");
    // Compares addresses, so the one layer is not set against itself; a copy of its pace would be.
    if (&pace == &OneLayer().pace) return;
    Report("  share of one layer's frames a second", pace.framesPerSecond / OneLayer().pace.framesPerSecond, "", aim);
}

void ShowEmptyWindow(int frames) {
    engine::EventLog::Get().onEvent.Add([](const std::string& event) {
        // Output into a pipe is buffered in blocks; without the flush a waiting parent would see
        // the event late.
        fmt::print("{}\n", event);
        std::fflush(stdout);
    });
    OpenUnseenWindow();
    Pace::Of(frames, engine::RunFrame).Print();
    engine::EndSession();
}
