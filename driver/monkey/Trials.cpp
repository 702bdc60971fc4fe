/*
 * Runs numbered attempts side by side, each in a forked process, and judges them by how they end.
 * Run forks while there is room, then goes round watching the memory, collecting one ended child
 * at a time and sleeping when there is none. The child writes to a log of its own, and its exit
 * code or signal is all that Verdict gets from it. As Run waits for any child, its caller must
 * have no others.
 */
#include "driver/monkey/Trials.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <deque>
#include <fstream>
#include <map>
#include <system_error>
#include <thread>

namespace {

constexpr int Sound = 0, Faulty = 10;  // the sanitizers end a process with 1
constexpr size_t LinesToShow = 40;

struct Running {
    int seed;
    std::filesystem::path log;
    int megabytes;  // at its start
    bool tookTooMuch = false;
};

/// 0 once the process has ended.
int MegabytesOf(pid_t process) {
    size_t pages = 0, resident = 0;
    std::ifstream(fmt::format("/proc/{}/statm", process)) >> pages >> resident;
    // 25600 resident pages of 4096 bytes give 100.
    return static_cast<int>(resident * sysconf(_SC_PAGESIZE) >> 20);
}

[[noreturn]] void Attempt(const Trials& trials, const Running& running, const Trials::Attempt& attempt) noexcept {
    prctl(PR_SET_PDEATHSIG, SIGKILL);  // it ends with the program
    const int log = open(running.log.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND, 0644);
    if (log < 0 || dup2(log, STDOUT_FILENO) < 0 || dup2(log, STDERR_FILENO) < 0) _exit(Faulty);
    const rlimit seconds{static_cast<rlim_t>(trials.mostSeconds), static_cast<rlim_t>(trials.mostSeconds + 5)};
    // At the first limit the kernel sends SIGXCPU, which Verdict tells from a crash; at the
    // second, five seconds later, SIGKILL.
    setrlimit(RLIMIT_CPU, &seconds);

    int exitCode = Sound;
    try {
        attempt(running.seed);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        exitCode = Faulty;
    }
    // _exit leaves the buffers of stdio unwritten, and the log would lack its end.
    std::fflush(nullptr);
    // Leaks are looked for in what runs at a regular exit, which _exit skips.
    if (trials.findsLeaks && exitCode == Sound) std::exit(exitCode);
    _exit(exitCode);
}

std::string Verdict(const Running& running, int status) {
    // Asked first, since such a process ends by SIGKILL and would pass for a crash.
    if (running.tookTooMuch) return "takes too much memory";
    if (WIFSIGNALED(status) && WTERMSIG(status) == SIGXCPU) return "does not come to an end";
    if (WIFSIGNALED(status)) return fmt::format("crashes ({})", strsignal(WTERMSIG(status)));
    if (WEXITSTATUS(status) == Sound) return "";
    return WEXITSTATUS(status) == Faulty ? "fails" : "crashes";
}

void ShowTheEndOf(const std::filesystem::path& log) {
    std::deque<std::string> lines;
    std::ifstream file(log);
    for (std::string line; std::getline(file, line);) {
        lines.push_back("    " + line.substr(0, 300));
        // Of 100 lines, 61 to 100 remain.
        if (lines.size() > LinesToShow) lines.pop_front();
    }
    for (const std::string& line : lines) fmt::print("{}\n", line);
}

}  // namespace

int Trials::Run(int firstSeed, int count, const Attempt& attempt) const {
    std::filesystem::create_directories(out);
    std::map<pid_t, Running> running;
    int failed = 0;
    for (int seed = firstSeed; seed < firstSeed + count || !running.empty();) {
        if (seed < firstSeed + count && std::ssize(running) < jobs) {
            // What is still buffered would be copied by the fork and written twice.
            std::fflush(nullptr);
            // The memory is measured before the fork, because the child begins with that of its
            // parent, which is not to count against it. From 200 megabytes and with a limit of
            // 1024, it is killed at 1224.
            const Running next{seed, out / fmt::format("{}-{}.txt", name, seed), MegabytesOf(getpid())};
            ++seed;
            const pid_t process = fork();
            if (process < 0) throw std::system_error(errno, std::generic_category(), "fork");
            if (process == 0) ::Attempt(*this, next, attempt);
            running.emplace(process, next);
            continue;
        }

        for (auto& [process, each] : running) {
            if (MegabytesOf(process) - each.megabytes < mostMegabytes) continue;
            each.tookTooMuch = true;
            // The number cannot belong to another process yet, as waitpid below has not collected
            // this one.
            kill(process, SIGKILL);
        }
        int status = 0;
        const pid_t ended = waitpid(-1, &status, WNOHANG);
        if (ended <= 0) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            continue;
        }
        // A copy, because the entry is erased next.
        const Running done = running.at(ended);
        running.erase(ended);
        const std::string verdict = Verdict(done, status);
        if (verdict.empty()) {
            if (!keepsAll) std::filesystem::remove(done.log);
            continue;
        }
        ++failed;
        fmt::print("{} {} {}: {}\n", name, done.seed, verdict, done.log.string());
        ShowTheEndOf(done.log);
        std::fflush(stdout);
    }
    return failed;
}
