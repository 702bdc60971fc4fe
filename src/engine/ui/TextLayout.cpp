/*
 * Places the letters of a text in lines, measured in ems so that kerning and widths do not depend
 * on the font size. Of reads the markup once, then wraps the letters at ever smaller sizes until
 * they fit the box. Only then are the lines evened out, which keeps their number and so the height
 * that was checked.
 */
#include "engine/ui/TextLayout.h"

#include "engine/assets/Palette.h"
#include "engine/base/Utf8.h"
#include "engine/render/Font.h"

#include <algorithm>
#include <limits>
#include <span>
#include <utility>

namespace engine {
namespace {

using Letter = TextLayout::Letter;
using Line = TextLayout::Line;

std::vector<Letter> ReadLetters(std::string_view text, bool readsMarkup) {
    const std::u32string characters = DecodeUtf8(text);
    std::vector<Letter> letters;
    std::vector<Color> colors;
    for (size_t i = 0; i < characters.size(); ++i) {
        // Without a closing bracket there is no tag. A tag that is neither "-" nor a colour is not
        // skipped: its bracket becomes a letter, and the rest follows as text.
        const size_t end = readsMarkup && characters[i] == '[' ? characters.find(']', i) : characters.npos;
        const std::string tag = end == characters.npos ? "" : EncodeUtf8(characters.substr(i + 1, end - i - 1));
        if (tag == "-") {
            // A "[-]" too many is dropped without effect.
            if (!colors.empty()) colors.pop_back();
            i = end;
        } else if (const std::optional<Color> color = Palette::Find(tag)) {
            colors.push_back(*color);
            i = end;
        } else if (characters[i] != '\r') {
            letters.push_back({characters[i], colors.empty() ? std::nullopt : std::optional(colors.back())});
        }
    }
    return letters;
}

struct Wrapped {
    std::vector<Line> lines;
    bool keepsWordsWhole = true;
};

// Lines break at spaces, in Korean too; only a word that is wider than a line is cut.
Wrapped Wrap(std::span<const Letter> letters, Font& font, float limit) {
    Wrapped wrapped;
    Line line;
    size_t wordStart = 0;  // in the line
    const auto endLine = [&](size_t length) {
        // Cutting the line also drops the space it broke at, so the width is taken anew from the
        // last letter left.
        line.letters.resize(length);
        line.width = length ? line.letters.back().x + font.Advance(line.letters.back().character) : 0;
        wrapped.lines.push_back(std::exchange(line, {}));
        wordStart = 0;
    };

    for (size_t i = 0; i < letters.size();) {
        Letter letter = letters[i];
        const size_t length = line.letters.size();
        if (letter.character == '\n') {
            endLine(length);
            ++i;
            continue;
        }
        letter.x = line.width + (length ? font.Kerning(line.letters.back().character, letter.character) : 0);
        line.width = letter.x + font.Advance(letter.character);
        // A space may hang over the limit, since a break there removes it. The first letter is
        // always taken, or a limit narrower than one letter would never let the loop advance.
        if (line.width <= limit || letter.character == ' ' || length == 0) {
            line.letters.push_back(letter);
            if (letter.character == ' ') wordStart = length + 1;
            ++i;
        } else if (wordStart > 0) {
            // Goes back to the start of the word. With letters 1 em wide and a limit of 5, "ab
            // cde" fails at "e" with 5 letters in the line and the word starting at 3: `i` returns
            // from 5 to 3, and the line ends as "ab".
            i -= length - wordStart;
            endLine(wordStart - 1);
        } else {
            wrapped.keepsWordsWhole = false;
            // `i` stays, so the letter that did not fit opens the next line.
            endLine(length);
        }
    }
    // Even an empty text yields one line, which the search for the widest line relies on.
    endLine(line.letters.size());
    return wrapped;
}

// Each paragraph as narrow as it gets without another line, so that no word is left alone on the last.
std::vector<Line> WrapEvenly(std::span<const Letter> letters, Font& font, float limit) {
    std::vector<Line> lines;
    for (auto start = letters.begin();; ++start) {
        const auto end = std::ranges::find(start, letters.end(), '\n', &Letter::character);
        Wrapped best = Wrap({start, end}, font, limit);
        // A limit of 20 is tried as 18.8, then about 17.7, and the last one without an extra line
        // or a cut word wins. An infinite limit never gets here, as it leaves a paragraph on one
        // line.
        for (float narrower = limit; best.lines.size() > 1;) {
            Wrapped tried = Wrap({start, end}, font, narrower *= 0.94f);
            if (tried.lines.size() > best.lines.size() || !tried.keepsWordsWhole || narrower < 1) break;
            best = std::move(tried);
        }
        lines.insert(lines.end(), best.lines.begin(), best.lines.end());
        // `start` now stands on the line break, which the loop's increment skips.
        if ((start = end) == letters.end()) return lines;
    }
}

}  // namespace

TextLayout TextLayout::Of(std::string_view text, const Rules& rules) {
    constexpr float smallest = 8, largest = 10'000, step = 0.95f;
    const std::vector<Letter> letters = ReadLetters(text, rules.readsMarkup);
    for (float fontSize = rules.fontSize > 1 ? std::min(rules.fontSize, largest) : 1;; fontSize *= step) {
        // The box in ems: a width of 200 holds 10 at size 20 and more as the text shrinks.
        const float limit = rules.box.x > 0 ? rules.box.x / fontSize : std::numeric_limits<float>::infinity();
        Wrapped wrapped = Wrap(letters, *rules.font, limit);
        const float height = Font::lineHeight() * (1 + (wrapped.lines.size() - 1) * rules.lineSpacing);

        // The air above the first line and below the last may stand out of the box.
        const float needed = (height - Font::lineHeight() + 1) * fontSize;
        // Without a height, the text is never shrunk, not even to save a word from being cut.
        const bool fits = rules.box.y <= 0 || (needed <= rules.box.y && wrapped.keepsWordsWhole);
        // The size falls by 5% a step and is accepted unconditionally at 8 or below, so it can end
        // slightly under 8.
        if (!fits && fontSize > smallest) continue;

        if (rules.evensLines && wrapped.lines.size() > 1) wrapped.lines = WrapEvenly(letters, *rules.font, limit);
        const float width = std::ranges::max_element(wrapped.lines, {}, &Line::width)->width;
        return {std::move(wrapped.lines), fontSize, Vec2(width, height) * fontSize, wrapped.keepsWordsWhole};
    }
}

}  // namespace engine
