// The real program, from the outside: how soon it has drawn, and how much memory it takes. Beside it runs a window
// with nothing in it, which is what SDL and the graphics driver cost by themselves.
#include "Bench.h"
#include "Child.h"
#include "Yardsticks.h"
#include "engine/platform/Window.h"

#include <fmt/core.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <vector>

namespace {

namespace fs = std::filesystem;

// The median of several starts, each without the folder `missing`.
double SecondsToFirstFrame(const Command& command, const fs::path& missing = {}) {
    std::vector<double> rounds(9);
    for (double& seconds : rounds) {
        fs::remove_all(missing);
        const auto start = std::chrono::steady_clock::now();
        Child child(command, 1);
        child.AwaitOutput(engine::Window::FirstFrameEvent);
        seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        child.AwaitEnd();
    }
    std::ranges::sort(rounds);
    return rounds[rounds.size() / 2];
}

}  // namespace

void BenchStart() {
    const fs::path scratch = fs::temp_directory_path() / fmt::format("plimbo-start-{}", getpid());
    const fs::path data = scratch / "data";
    const Command game{"plimbo", "--data", data, "--log-events", "--quit-after"};
    const Command empty{"benchmark", std::string(EmptyWindowOption)};

    Report("from the start of the process to the first drawn frame", SecondsToFirstFrame(game), "s", "below 0.25");
    Report("  a first start, with no files of the player", SecondsToFirstFrame(game, data), "s", "below 0.25");
    Report("  an empty window", SecondsToFirstFrame(empty), "s");
    Report("peak memory in the first 600 frames, with sound", Child(game, 600).AwaitEnd(), "MB");
    Report("  one layer", OneLayer().megabytes, "MB");

    setenv("MESA_SHADER_CACHE_DISABLE", "true", true);
    Report("the very first start on a machine, when no shader is compiled yet", SecondsToFirstFrame(game, data), "s");
    unsetenv("MESA_SHADER_CACHE_DISABLE");
    fs::remove_all(scratch);
}
