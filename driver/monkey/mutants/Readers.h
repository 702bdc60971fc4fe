// The game's readers of what people write, and how one of their texts reaches them.
#pragma once

#include "engine/math/Random.h"

#include <regex>
#include <string>
#include <vector>

struct Reader {
    std::string name;
    std::string separators;  // of the fields in its texts
    std::regex place;        // how a complaint tells its author where to look
    void (*prepare)();       // starts the game as far as need be
    /// Files of the package, or else whole texts.
    std::vector<std::string> (*sources)();
    /// Reads the damaged one, and uses what it gives for a while. What it throws is a complaint too.
    void (*read)(const std::string& source, const std::string& text, engine::Random& dice);
};

const std::vector<Reader>& Readers();
