// A typeface by name, as content/settings/Fonts.yaml describes it. Every measure is in ems: multiply by the text's
// size. Measuring needs no display and draws nothing. Glyphs are distance fields, so one serves every size and outline.
#pragma once

#include "engine/math/Shapes.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

struct Node;
class Texture;

struct Glyph {
    const Texture* texture = nullptr;  // lives as long as the session; null when there is nothing to see
    Rect box;                          // from the pen on the baseline, with a margin of `Font::Reach` for outlines
    Rect uv;
};

class Font {
public:
    /// How far an outline and its blur can stand out from a letter.
    static constexpr float Reach = 0.2f;

    /// Never none: an unknown name is logged and gives "Normal". A font whose files are missing is logged too; it
    /// still measures, and shows nothing.
    static std::shared_ptr<Font> Load(const std::string& name = "Normal");
    /// None for an unknown name.
    static std::shared_ptr<Font> Find(const std::string& name);
    static std::shared_ptr<Font> FromNode(const Node& node);

    struct Source;
    Font(std::string name, const Source& source);
    ~Font();

    const std::string& name() const { return name_; }

    // The same for all fonts, so that a layout holds in every language. Capitals stand in the middle of their line.
    static constexpr float ascent() { return 0.95f; }   // from the baseline up to the top of the line
    static constexpr float descent() { return 0.25f; }  // and down to its bottom
    static constexpr float lineHeight() { return ascent() + descent(); }

    /// False for a character that would show as a gap.
    bool Has(char32_t character);
    /// How far the pen moves on.
    float Advance(char32_t character);
    /// What to add to the pen between these two.
    float Kerning(char32_t left, char32_t right);
    /// Of one line of UTF-8.
    float Width(std::string_view text);

    /// From the first of the font's files that has the character. Draw it with a `Brush` that has a `text` style.
    const Glyph& GlyphOf(char32_t character);

private:
    struct Faces;

    std::string name_;
    std::unique_ptr<Faces> faces_;
};

}  // namespace engine
