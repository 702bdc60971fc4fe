// The engine's error types, and the barrier that stands at every call from the engine into the game.
#pragma once

#include <functional>
#include <stdexcept>

namespace engine {

/// A reference to nothing, or to something destroyed, was used.
struct MissingObject : std::logic_error {
    using logic_error::logic_error;
};

/// A text or a value does not have the form that was asked for.
struct FormatError : std::runtime_error {
    using runtime_error::runtime_error;
};

/// Logs the error being handled as an exception line. For use inside a catch block.
void LogCurrentException();

/// Calls `function`; an error is logged and goes no further. True when the call returned normally.
template <class Function, class... Args>
bool Guarded(Function&& function, Args&&... args) {
    try {
        std::invoke(std::forward<Function>(function), std::forward<Args>(args)...);
        return true;
    } catch (...) {
        LogCurrentException();
        return false;
    }
}

}  // namespace engine
