// State that is global while the game runs and gone when it ends, so that one process can run many sessions.
// Main thread only. `EndSession` (engine/Frame.h) is the one reset.
#pragma once

#include <functional>

namespace engine {

/// Runs `action` when the session ends; the last one added runs first.
void AtSessionEnd(std::function<void()> action);

/// Gives the variables their present values back when the session ends.
template <class... Variables>
void RestoreAtSessionEnd(Variables&... variables) {
    (AtSessionEnd([&variables, value = variables] { variables = value; }), ...);
}

/// The session's one T, made at first use.
template <class T>
T& PerSession() {
    static T* instance = nullptr;
    if (!instance) [[unlikely]] {
        instance = new T();
        AtSessionEnd([] {
            delete instance;
            instance = nullptr;
        });
    }
    return *instance;
}

namespace internal {
void DropSessionState();
}

}  // namespace engine
