// The real program, from the outside: how soon it has drawn, and how much memory it takes. Beside it runs a window
// with nothing in it, which is what SDL and the graphics driver cost by themselves.
#include "Bench.h"
#include "Boot.h"
#include "engine/Frame.h"
#include "engine/base/EventLog.h"
#include "engine/object/Scene.h"
#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "engine/platform/Window.h"
#include "flow/cloud/GameData.h"
#include "model/settings/UserStorage.h"
#include "tools/Child.h"
#include "tools/Yardsticks.h"

#include <fmt/core.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <vector>

namespace {

namespace fs = std::filesystem;

constexpr char TitleTakesTaps[] = "opened login";

// A new player's way into the first stage, until it asks for a tap.
constexpr char IntoPlay[] = R"(until opened agreement
wait 1
tap btnXX_Y
until opened login
wait 5
tap btnStart
until coach waits
quit
)";

// The median of several starts, each without the folder `missing`. The event comes within so many frames.
double SecondsTo(std::string_view event, int frames, const Command& command, const fs::path& missing = {}) {
    std::vector<double> rounds(9);
    for (double& seconds : rounds) {
        fs::remove_all(missing);
        const auto start = std::chrono::steady_clock::now();
        Child child(command, frames);
        child.AwaitOutput(event);
        seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        child.AwaitEnd();
    }
    std::ranges::sort(rounds);
    return rounds[rounds.size() / 2];
}

double SecondsToFirstFrame(const Command& command, const fs::path& missing = {}) {
    return SecondsTo(engine::Window::FirstFrameEvent, 1, command, missing);
}

// Gives the player's consent, and counts the frames that the splash and the panels take on a machine that needs no
// time. It has no display either, and would leave the picture quality of a graphics card behind.
int FramesOfWaitingForTitle(const fs::path& data) {
    engine::Files::Use(std::make_unique<engine::DiskFolder>(data));
    Launch();
    GameData::instance().SetAgreementShow();
    engine::Scene::CarryOutChange();
    bool isThere = false;
    engine::EventLog::Get().onEvent.Add([&](const std::string& event) { isThere |= event == TitleTakesTaps; });
    while (!isThere) engine::RunFrame();
    const int frames = engine::Time::Frame();
    UserStorage::Setting::gameQuality.Set(UserStorage::QUALITY_NORMAL);
    engine::EndSession();
    return frames;
}

}  // namespace

void BenchStart() {
    const fs::path scratch = fs::temp_directory_path() / fmt::format("plimbo-start-{}", getpid());
    const fs::path data = scratch / "data";
    const Command game{"plimbo", "--data", data, "--log-events", "--quit-after"};
    const Command empty{"benchmark", std::string(EmptyWindowOption)};

    const double window = SecondsToFirstFrame(empty);
    const auto report = [window](std::string_view what, double seconds, std::string_view aim) {
        Report(what, seconds, "s");
        Report("    in empty windows", seconds / window, "×", aim);
    };
    Report("from the start of the process to the first frame of an empty window", window, "s");
    report("  to the game's first picture, with no files of the player", SecondsToFirstFrame(game, data), "below 1.3");
    const int waits = FramesOfWaitingForTitle(data);
    report("  at a later start", SecondsToFirstFrame(game), "below 1.3");
    report(fmt::format("  to a title that takes a tap, less {:.2f} s of animation", waits / 60.0),
           SecondsTo(TitleTakesTaps, waits + 30, game) - waits / 60.0, "below 2.5");
    Report("peak memory in the first 600 frames, with sound", Child(game, 600).AwaitEnd(), "MB");
    std::ofstream(scratch / "play.script") << IntoPlay;
    fs::remove_all(data);
    const Command play{"plimbo", "--data", data, "--script", scratch / "play.script", "--quit-after"};
    const double inPlay = Child(play, 1'000'000).AwaitEnd();
    Report("  from the first start into the first stage", inPlay, "MB");
    Report("  above one layer", inPlay - OneLayer().megabytes, "MB", "below 45");

    setenv("MESA_SHADER_CACHE_DISABLE", "true", true);
    Report("the very first start on a machine, when no shader is compiled yet", SecondsToFirstFrame(game, data), "s");
    unsetenv("MESA_SHADER_CACHE_DISABLE");
    fs::remove_all(scratch);
}
