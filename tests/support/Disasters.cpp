#include "support/Disasters.h"

#include "engine/platform/DiskFolder.h"
#include "engine/platform/Files.h"
#include "support/Testing.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

namespace {

constexpr int Kills = 20;

[[noreturn]] void SaveUntilKilled(const std::function<void(int)>& save, int number, int reports) noexcept {
    for (;; ++number) {
        save(number);
        if (write(reports, &number, sizeof number) < 0) _exit(1);
    }
}

/// Gives the number of the last save that the child finished.
int KillWhileSaving(const std::function<void(int)>& save, int firstNumber, double share) {
    int reports[2];
    if (pipe(reports) != 0) throw std::runtime_error("no pipe");
    pid_t child = fork();
    if (child < 0) throw std::runtime_error("no child process");
    if (child == 0) SaveUntilKilled(save, firstNumber, reports[1]);
    close(reports[1]);

    int finished = -1;
    auto readReport = [&] { return read(reports[0], &finished, sizeof finished) > 0; };
    readReport();
    auto start = std::chrono::steady_clock::now();
    readReport();
    std::this_thread::sleep_for((std::chrono::steady_clock::now() - start) * share);  // of one save, on any disk
    kill(child, SIGKILL);
    while (readReport()) continue;
    close(reports[0]);

    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "the child failed by itself";
    return finished;
}

}  // namespace

void RestartOnDisk() {
    RestartSession();
    engine::Files::Use(std::make_unique<engine::DiskFolder>(ScratchFolder()));
}

void ExpectSavesSurviveKills(const std::function<void(int)>& save, const std::function<int()>& load) {
    int loaded = 0;
    for (int round = 0; round < Kills; ++round) {
        RestartOnDisk();
        int finished = KillWhileSaving(save, loaded + 1, double(round) / Kills);
        RestartOnDisk();
        loaded = load();
        ASSERT_THAT(loaded, testing::AnyOf(finished, finished + 1));
        ASSERT_THAT(TakeComplaints(), testing::IsEmpty());
    }
}

FullDisk::FullDisk(rlim_t bytes) {
    std::signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &before_);
    rlimit limit{bytes, before_.rlim_max};
    setrlimit(RLIMIT_FSIZE, &limit);
}

FullDisk::~FullDisk() {
    setrlimit(RLIMIT_FSIZE, &before_);
}
