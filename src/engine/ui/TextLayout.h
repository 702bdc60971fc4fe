// Turns a text with colour markup into lines of placed letters. "[F3E52C]", "[F3E52CFF]" or "[gold]" begins a colour
// and "[-]" goes back to the one before; any other bracket is text.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Math.h"

#include <optional>
#include <string_view>
#include <vector>

namespace engine {

class Font;

struct TextLayout {
    struct Rules {
        bool operator==(const Rules&) const = default;

        Font* font = nullptr;
        float fontSize = 0;
        Vec2 box;  // lines wrap at its width and the text shrinks to its height; 0 sets no limit
        float lineSpacing = 1;
        bool readsMarkup = true;
        bool evensLines = false;  // the lines of a paragraph get about the same length
    };

    struct Letter {
        char32_t character;
        std::optional<Color> color;
        float x = 0;  // ems from the start of its line
    };

    struct Line {
        std::vector<Letter> letters;
        float width = 0;  // ems
    };

    static TextLayout Of(std::string_view text, const Rules& rules);

    std::vector<Line> lines;  // at least one
    float fontSize = 0;       // after shrinking
    Vec2 size;
    bool keepsWordsWhole = true;
};

}  // namespace engine
