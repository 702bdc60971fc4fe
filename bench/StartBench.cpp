// The real program, from the outside: how soon it has drawn, and how much memory it takes. Beside it runs a window
// with nothing in it, which is what SDL and the graphics driver cost by themselves.
#include "Bench.h"
#include "engine/Frame.h"
#include "engine/platform/Window.h"

#include <fmt/core.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>
#include <vector>

namespace {

using Command = std::vector<std::string>;

struct Cost {
    double seconds = 0;
    double megabytes = 0;
};

// What `wait4` reports would include this program's own peak, which a child inherits.
double PeakMegabytes(pid_t process) {
    std::ifstream status(fmt::format("/proc/{}/status", process));
    double kilobytes = 0;
    for (std::string word; status >> word;) {
        if (word == "VmHWM:") status >> kilobytes;
    }
    return kilobytes / 1024;
}

Cost Run(Command command, int frames) {
    command.push_back(std::to_string(frames));
    std::vector<char*> words;
    for (std::string& word : command) words.push_back(word.data());
    words.push_back(nullptr);

    Cost cost;
    const auto start = std::chrono::steady_clock::now();
    pid_t child = 0;
    int status = posix_spawn(&child, words[0], nullptr, nullptr, words.data(), environ);
    while (child != 0 && waitpid(child, &status, WNOHANG) == 0) {
        cost.megabytes = std::max(cost.megabytes, PeakMegabytes(child));
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    if (status != 0) throw std::runtime_error(fmt::format("'{}' has failed", command[0]));
    cost.seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    return cost;
}

double Median(std::vector<double> figures) {
    std::ranges::sort(figures);
    return figures[figures.size() / 2];
}

}  // namespace

void ShowEmptyWindow(int frames) {
    engine::Window::Open("Empty");
    for (int frame = 0; frame < frames; ++frame) engine::RunFrame();
    engine::EndSession();
}

void BenchStart() {
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);
    const auto self = std::filesystem::read_symlink("/proc/self/exe");
    const auto data = std::filesystem::temp_directory_path() / fmt::format("plimbo-start-{}", getpid());
    const Command game{self.parent_path() / "plimbo", "--data", data, "--quit-after"};
    const Command empty{self, std::string(EmptyWindowOption)};

    std::vector<double> ofGame, ofEmpty;
    for (int round = 0; round < 9; ++round) {  // in turns, so that both meet the same machine
        ofGame.push_back(Run(game, 1).seconds);
        ofEmpty.push_back(Run(empty, 1).seconds);
    }
    Report("from the start of the process to its end after one drawn frame", Median(ofGame), "s", "below 0.25");
    Report("  an empty window", Median(ofEmpty), "s");
    Report("peak memory in the first 600 frames, with sound", Run(game, 600).megabytes, "MB", "below 100");
    Report("  an empty window", Run(empty, 600).megabytes, "MB");
    std::filesystem::remove_all(data);
}
