// The log: lines at four levels, written to the terminal and handed to whoever has hooked in. Any thread may write.
#pragma once

#include <fmt/core.h>

#include <functional>
#include <string>

namespace engine::Log {

enum class Level { info, warning, error, exception };

void Write(Level level, const std::string& line);

template <class... Args>
void Info(fmt::format_string<Args...> format, Args&&... args) {
    Write(Level::info, fmt::format(format, std::forward<Args>(args)...));
}

template <class... Args>
void Warn(fmt::format_string<Args...> format, Args&&... args) {
    Write(Level::warning, fmt::format(format, std::forward<Args>(args)...));
}

template <class... Args>
void Error(fmt::format_string<Args...> format, Args&&... args) {
    Write(Level::error, fmt::format(format, std::forward<Args>(args)...));
}

using Hook = std::function<void(Level, const std::string&)>;
enum class Threads { main, any };

/// Hands every later line of these threads to `hook`, until the session ends. Lines that a hook writes reach no hook.
void AddHook(Hook hook, Threads threads = Threads::any);

/// Lines below this level stay off the terminal; hooks still get them.
void PrintFrom(Level level);

}  // namespace engine::Log
