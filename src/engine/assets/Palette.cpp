/*
 * Resolves a colour text: digits are tried first, then the session's named colours, which are read
 * from settings on first use.
 */
#include "engine/assets/Palette.h"

#include "engine/assets/Settings.h"
#include "engine/base/Log.h"

namespace engine::Palette {
namespace {

struct Digits : Color {
    // Lets a colour in the settings be written as digits; a text that is none fails at its own
    // line.
    void ReadFrom(const Node& node, const Reading&) {
        const std::optional<Color> color = FromHex(node.AsText());
        if (!color) node.Fail(fmt::format("'{}' is not a colour such as FFC83D", node.text));
        Color::operator=(*color);
    }
};

struct NamedColors : std::map<std::string, Digits, std::less<>> {
    NamedColors() { ReadSettings<map>("Colors", *this); }
};

}  // namespace

std::optional<Color> Find(std::string_view text) {
    if (const std::optional<Color> color = Color::FromHex(text)) return color;

    const size_t space = text.find(' ');
    const NamedColors& colors = PerSession<NamedColors>();
    const auto found = colors.find(text.substr(0, space));
    if (found == colors.end()) return {};
    if (space == text.npos) return found->second;

    // For "night 60%" the space is at 5, so 9 - 5 - 2 = 2 characters, "60", are parsed and the
    // alpha is 0.6. Without the '%', or outside 0 to 100, there is no colour.
    const auto percent = text.ends_with('%') ? ParseInt(text.substr(space + 1, text.size() - space - 2)) : std::nullopt;
    if (!percent || *percent < 0 || *percent > 100) return {};
    return found->second.WithAlpha(*percent / 100.f);
}

Color Get(std::string_view text) {
    const std::optional<Color> color = Find(text);
    if (!color) Log::Error("there is no colour '{}' in content/settings/Colors.yaml", text);
    return color.value_or(White);
}

}  // namespace engine::Palette
