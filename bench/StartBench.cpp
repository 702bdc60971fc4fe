// The real program, from the outside: how soon it has drawn, and how much memory it takes. Beside it runs a window
// with nothing in it, which is what SDL and the graphics driver cost by themselves. Both are unseen and silent
// unless SDL_VIDEODRIVER and SDL_AUDIODRIVER say otherwise.
#include "Bench.h"
#include "engine/Frame.h"
#include "engine/base/EventLog.h"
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

namespace fs = std::filesystem;
using Command = std::vector<std::string>;

// A program that runs for some frames, and whose output can be read.
class Child {
public:
    Child(Command command, int frames) : name_(command[0]) {
        command.push_back(std::to_string(frames));
        std::vector<char*> words;
        for (std::string& word : command) words.push_back(word.data());
        words.push_back(nullptr);

        int ends[2];
        if (pipe(ends) != 0) Fail();
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        for (int stream : {STDOUT_FILENO, STDERR_FILENO}) posix_spawn_file_actions_adddup2(&actions, ends[1], stream);
        int error = posix_spawn(&process_, words[0], &actions, nullptr, words.data(), environ);
        posix_spawn_file_actions_destroy(&actions);
        close(ends[1]);
        output_ = ends[0];
        if (error != 0) Fail();
    }
    ~Child() { close(output_); }

    void AwaitOutput(std::string_view wanted) {
        for (char bytes[256]; said_.find(wanted) == said_.npos;) {
            ssize_t count = read(output_, bytes, sizeof bytes);
            if (count <= 0) Fail();
            said_.append(bytes, count);
        }
    }

    // Gives the peak of its memory in MB. What `wait4` reports would include our own peak, which a child inherits.
    double AwaitEnd() {
        double kilobytes = 0;
        int status = 0;
        while (waitpid(process_, &status, WNOHANG) == 0) {
            std::ifstream facts(fmt::format("/proc/{}/status", process_));
            for (std::string word; facts >> word;) {
                if (word == "VmHWM:") facts >> kilobytes;
            }
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        if (status != 0) Fail();
        return kilobytes / 1024;
    }

private:
    [[noreturn]] void Fail() const { throw std::runtime_error(fmt::format("'{}' has failed. {}", name_, said_)); }

    std::string name_;
    std::string said_;
    pid_t process_ = 0;
    int output_ = -1;
};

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

void ShowEmptyWindow(int frames) {
    engine::EventLog::Get().onEvent.Add([](const std::string& event) {
        fmt::print("{}\n", event);
        std::fflush(stdout);
    });
    engine::Window::Open("Empty");
    for (int frame = 0; frame < frames; ++frame) engine::RunFrame();
    engine::EndSession();
}

void BenchStart() {
    const fs::path self = fs::read_symlink("/proc/self/exe");
    const fs::path scratch = fs::temp_directory_path() / fmt::format("plimbo-start-{}", getpid());
    const fs::path data = scratch / "data";
    const Command game{self.parent_path() / "plimbo", "--data", data, "--log-events", "--quit-after"};
    const Command empty{self, std::string(EmptyWindowOption)};
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);

    Report("from the start of the process to the first drawn frame", SecondsToFirstFrame(game), "s", "below 0.25");
    Report("  a first start, with no files of the player", SecondsToFirstFrame(game, data), "s", "below 0.25");
    Report("  an empty window", SecondsToFirstFrame(empty), "s");
    Report("peak memory in the first 600 frames, with sound", Child(game, 600).AwaitEnd(), "MB", "below 100");
    Report("  an empty window", Child(empty, 600).AwaitEnd(), "MB");

    setenv("MESA_SHADER_CACHE_DISABLE", "true", true);
    Report("the very first start on a machine, when no shader is compiled yet", SecondsToFirstFrame(game, data), "s");
    unsetenv("MESA_SHADER_CACHE_DISABLE");
    fs::remove_all(scratch);
}
