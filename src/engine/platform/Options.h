// The program's command line.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace engine {

struct Options {
    /// The arguments come without the program's name. Throws `FormatError` with a sentence for the player.
    static Options Parse(const std::vector<std::string>& arguments);
    static std::string Help();

    bool help = false;
    bool headless = false;
    bool logEvents = false;
    std::optional<std::int64_t> fixedFps;
    std::optional<std::int64_t> quitAfter;  // frames
    std::optional<std::int64_t> seed;
    std::optional<std::string> data;
    std::optional<std::string> scene;
    std::optional<std::string> script;
};

}  // namespace engine
