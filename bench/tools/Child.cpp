/*
 * Starts a neighbouring program with its output and errors led into one pipe, and follows it from
 * outside. AwaitOutput collects text in `said_` until a whole line is there, AwaitEnd polls until
 * the process is gone, and Fail quotes what has been read so far. AwaitEnd may come first,
 * provided that all the output fits into the pipe, since nothing empties it meanwhile.
 */
#include "Child.h"

#include <fmt/core.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

Child::Child(Command command, int frames) : name_(command[0]) {
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);
    command[0] = std::filesystem::read_symlink("/proc/self/exe").replace_filename(name_);
    command.push_back(std::to_string(frames));
    // These point into the strings of `command`, which must not change from here on.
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
    // While the parent held this end open, reading would never come to an end after the child's
    // exit.
    close(ends[1]);
    output_ = ends[0];
    if (error != 0) Fail();
}

Child::~Child() {
    close(output_);
}

std::string Child::AwaitOutput(std::string_view wanted) {
    // Goes on until a line break follows the wanted text; "pace: 60" alone could still be half a
    // number.
    for (char bytes[256]; said_.find('\n', said_.find(wanted)) == said_.npos;) {
        ssize_t count = read(output_, bytes, sizeof bytes);
        if (count <= 0) Fail();
        said_.append(bytes, count);
    }
    const size_t rest = said_.find(wanted) + wanted.size();
    return said_.substr(rest, said_.find('\n', rest) - rest);
}

// What `wait4` reports would include our own peak, which a child inherits.
double Child::AwaitEnd() {
    double kilobytes = 0;
    int status = 0;
    while (waitpid(process_, &status, WNOHANG) == 0) {
        std::ifstream facts(fmt::format("/proc/{}/status", process_));
        for (std::string word; facts >> word;) {
            // The peak so far, in kB. An ended process no longer lists it, so the last reading
            // stands.
            if (word == "VmHWM:") facts >> kilobytes;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    if (status != 0) Fail();
    return kilobytes / 1024;
}

void Child::Fail() const {
    throw std::runtime_error(fmt::format("'{}' has failed. {}", name_, said_));
}
