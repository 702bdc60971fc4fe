/*
 * Lets a forked process play on a data folder, kills it at a drawn moment and compares the disk
 * with the journal, round after round on the same files. The journal lies in shared memory:
 * through it the victim tells how far it has come and whether it is saving, and its notes outlive
 * it. So it has to be made before the first fork, and is checked only after Kill has waited for
 * the end.
 */
#include "driver/monkey/kills/Kills.h"

#include "driver/monkey/kills/Journal.h"
#include "driver/monkey/walk/Monkey.h"
#include "engine/Frame.h"
#include "engine/platform/Files.h"
#include "server/state/PlayerFiles.h"

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <thread>

namespace {

using Clock = std::chrono::steady_clock;

constexpr int Faulty = 10;
enum Milestone { killed, starting, playing };

Holdings StoredHoldings() {
    const std::optional<std::string> file = engine::Files::Read(PATH_DATA_USER);
    return file ? HoldingsOf(ReadAccount(*file)) : Holdings();
}

/// Keys come back with time.
bool HasLost(const Holdings& before, const Holdings& now) {
    // After 5, a 4 is a loss, but 5 or 6 is none. Empty holdings are asked about first, as they
    // have no entry to look up. Where there was nothing before, nothing is lost.
    return std::ranges::any_of(before, [&](const auto& had) { return now.empty() || now.at(had.first) < had.second; });
}

// Must not return, or the child would go on in Run as if it were the parent. An exception leads to
// _exit, and Kill then finds that it has ended by itself.
[[noreturn]] void PlayUntilKilled(const std::filesystem::path& data, Journal& journal, std::uint64_t seed) noexcept {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    try {
        Monkey monkey(data, seed);
        monkey.talks = true;
        Holdings before;
        monkey.onDeviceReady = [&] {
            journal.Watch(data / "plimbo");
            before = StoredHoldings();
        };
        journal.milestone = starting;
        monkey.StartProgram();
        monkey.ReachTheTitle();
        if (HasLost(before, StoredHoldings())) throw std::runtime_error("the start has lost something");
        journal.milestone = playing;
        for (;;) monkey.Play(20);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
    }
    _exit(Faulty);
}

class Victim {
public:
    explicit Victim(const std::function<void()>& play) : process_(fork()) {
        if (process_ < 0) throw std::system_error(errno, std::generic_category(), "fork");
        if (process_ == 0) play();
    }

    /// Also returns when it has ended by itself.
    void Await(const std::function<bool()>& condition, Clock::duration most) {
        for (const auto end = Clock::now() + most; !condition() && !HasEnded() && Clock::now() < end;) {
            std::this_thread::sleep_for(std::chrono::microseconds(50));
        }
    }
    void Kill() {
        if (HasEnded()) throw std::runtime_error("it has ended by itself");
        kill(process_, SIGKILL);
        waitpid(process_, nullptr, 0);
    }

private:
    // waitpid reports an end only once, so it is remembered. Afterwards the number may belong to
    // another process and must not be killed.
    bool HasEnded() { return hasEnded_ = hasEnded_ || waitpid(process_, nullptr, WNOHANG) == process_; }

    pid_t process_;
    bool hasEnded_ = false;
};

}  // namespace

void Kills::Run(int seed) const {
    std::filesystem::remove_all(data);
    Journal& journal = Journal::Share();
    engine::Random dice(seed);
    Clock::duration startTakes = std::chrono::seconds(1);
    const auto upTo = [&](float starts) {
        // With a start of 4 seconds, a draw of 0.5 gives 2 seconds.
        return std::chrono::duration_cast<Clock::duration>(startTakes * dice.Float(0, starts));
    };
    const auto never = [] { return false; };
    for (int round = 0; round < rounds; ++round) {
        const std::uint64_t monkey = dice.Bits();
        const auto began = Clock::now();
        Victim victim([&] { PlayUntilKilled(data, journal, monkey); });
        // One in four dies while it starts, one in four in the midst of a save.
        const int kind = round == 0 ? 3 : dice.Int(0, 4);
        if (kind == 0) {
            victim.Await(never, upTo(1));
        } else {
            victim.Await([&] { return journal.milestone == playing; }, std::chrono::minutes(5));
            // Later kills are timed by this. Round 0 always comes here, so the second assumed
            // above times none of them.
            startTakes = Clock::now() - began;
            victim.Await(never, upTo(3));
        }
        // Ends as soon as a save is under way, or gives up after startTakes, and the kill comes
        // anyway.
        if (kind == 1) victim.Await([&] { return journal.isWriting.load(); }, startTakes);
        victim.Kill();
        // Otherwise the next round could take the last victim's playing for that of its own, and
        // measure a start of no length.
        journal.milestone = killed;
        journal.Check(data / "plimbo");
        fmt::print(stderr, "--- killed {} of {}\n", round + 1, rounds);
    }
    // Not reached when a round throws, so that its files stay.
    std::filesystem::remove_all(data);
}
