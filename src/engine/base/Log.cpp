/*
 * Prints each line to stderr if its level is high enough, then passes it to the subscribed hooks
 * on the writing thread. One mutex guards all the state and stays locked while hooks run, so a
 * slow hook holds up every other writer.
 */
#include "engine/base/Log.h"

#include "engine/base/Errors.h"
#include "engine/base/Session.h"

#include <cstdio>
#include <mutex>
#include <thread>
#include <vector>

namespace engine::Log {
namespace {

struct Subscription {
    Hook hook;
    std::thread::id onlyThread;  // the default id stands for every thread
};

struct State {
    // Recursive because a hook may itself write a line or add a hook while `Write` holds the lock.
    std::recursive_mutex mutex;
    std::vector<Subscription> subscriptions;
    Level printFrom = Level::info;
    bool insideHook = false;
};

// Not per session: worker threads may write at any time.
State& TheLog() {
    static State state;
    return state;
}

const char* Prefix(Level level) {
    switch (level) {
        case Level::warning: return "warning: ";
        case Level::error: return "error: ";
        case Level::exception: return "exception: ";
        default: return "";
    }
}

}  // namespace

void Write(Level level, const std::string& line) {
    State& log = TheLog();
    std::lock_guard lock(log.mutex);
    if (level >= log.printFrom) std::fprintf(stderr, "%s%s\n", Prefix(level), line.c_str());
    // Only the thread that is running the hooks can see this set, as others wait at the lock. It
    // also stops a failing hook, whose error `Guarded` logs, from being called again without end.
    if (log.insideHook) return;

    log.insideHook = true;
    // Walks a copy, since a hook that calls `AddHook` may reallocate the original.
    for (const auto& [hook, onlyThread] : std::vector(log.subscriptions)) {
        if (onlyThread == std::thread::id() || onlyThread == std::this_thread::get_id()) Guarded(hook, level, line);
    }
    log.insideHook = false;
}

void AddHook(Hook hook, Threads threads) {
    State& log = TheLog();
    std::lock_guard lock(log.mutex);
    log.subscriptions.push_back(
        {std::move(hook), threads == Threads::main ? std::this_thread::get_id() : std::thread::id()});
    // End actions run in reverse order of adding, so `pop_back` meets the subscription pushed just
    // above.
    AtSessionEnd([&log] {
        std::lock_guard lock(log.mutex);
        log.subscriptions.pop_back();
    });
}

void PrintFrom(Level level) {
    std::lock_guard lock(TheLog().mutex);
    TheLog().printFrom = level;
}

}  // namespace engine::Log
