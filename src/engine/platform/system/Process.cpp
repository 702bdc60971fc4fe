/*
 * Starts a child with its output and error streams joined to two pipes, gathers both texts until
 * the streams end, then reaps the child. The parent must give up its writing ends before it
 * drains, because a pipe reports its end only when no writer is left. The exit status is dropped,
 * so a caller learns of a failed run only from the text.
 */
#include "engine/platform/system/Process.h"

#include "engine/platform/system/Descriptor.h"

#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/wait.h>

#include <system_error>

namespace engine::Process {
namespace {

struct Pipe {
    Pipe() {
        int ends[2];
        // Close-on-exec keeps these numbers out of the child; the copies made by dup2 lose the
        // flag and stay open there.
        if (pipe2(ends, O_CLOEXEC) != 0) throw std::system_error(errno, std::generic_category(), "cannot make a pipe");
        reading = Descriptor(ends[0]);
        writing = Descriptor(ends[1]);
    }

    /// Takes what has come, and closes at the end of the stream.
    void ReadSome() {
        char bytes[16 << 10];
        const ssize_t count = read(reading.number(), bytes, sizeof bytes);
        if (count > 0) {
            text.append(bytes, count);
        } else if (count == 0 || errno != EINTR) {
            // Assigning an empty Descriptor closes the old one. Its number is then -1, which poll
            // passes over.
            reading = Descriptor();
        }
    }

    Descriptor reading, writing;
    std::string text;
};

// The writing ends come by value, so they are closed once the call is over, even when it throws.
pid_t Spawn(const std::string& program, const std::vector<std::string>& arguments, Descriptor out, Descriptor error) {
    std::vector<char*> words{const_cast<char*>(program.c_str())};
    for (const std::string& argument : arguments) words.push_back(const_cast<char*>(argument.c_str()));
    words.push_back(nullptr);

    posix_spawn_file_actions_t streams;
    posix_spawn_file_actions_init(&streams);
    posix_spawn_file_actions_adddup2(&streams, out.number(), STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&streams, error.number(), STDERR_FILENO);
    posix_spawn_file_actions_addopen(&streams, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
    pid_t child = 0;
    const int failure = posix_spawnp(&child, program.c_str(), &streams, nullptr, words.data(), environ);
    posix_spawn_file_actions_destroy(&streams);
    // posix_spawnp returns its error code and does not promise to set errno.
    if (failure != 0) throw std::system_error(failure, std::generic_category(), "cannot start '" + program + "'");
    return child;
}

// Both at once: a program that has filled one pipe stands still, and would never close the other.
void Drain(Pipe& first, Pipe& second) {
    while (first.reading.isOpen() || second.reading.isOpen()) {
        pollfd waits[] = {{first.reading.number(), POLLIN, 0}, {second.reading.number(), POLLIN, 0}};
        if (poll(waits, 2, -1) < 0 && errno != EINTR)
            throw std::system_error(errno, std::generic_category(), "cannot wait for a program");
        // Any event leads to a read: a closed pipe may report POLLHUP without POLLIN, and only the
        // read finds the end.
        if (waits[0].revents) first.ReadSome();
        if (waits[1].revents) second.ReadSome();
    }
}

}  // namespace

Output Run(const std::string& program, const std::vector<std::string>& arguments) {
    Pipe out, error;
    const pid_t child = Spawn(program, arguments, std::move(out.writing), std::move(error.writing));
    Drain(out, error);
    while (waitpid(child, nullptr, 0) < 0 && errno == EINTR) {
    }
    return {std::move(out.text), std::move(error.text)};
}

}  // namespace engine::Process
