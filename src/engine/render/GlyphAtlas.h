// The textures in which the glyphs of all fonts lie, row by row in the order in which they were first needed.
#pragma once

#include "engine/render/Font.h"
#include "engine/render/Texture.h"

#include <deque>

namespace engine {

class GlyphAtlas {
public:
    static constexpr glm::ivec2 PageSize{1024, 512};
    static constexpr int PixelsPerEm = 50;
    static constexpr int Margin = 10;  // pixels
    static_assert(float(Margin) / PixelsPerEm == Font::Reach);

    /// Takes a glyph's coverage, top row first, and keeps its distance field as alpha: 0.5 on the edge, 0 at `Margin`
    /// outside. `corner` is the coverage's lower left one, in pixels from the pen.
    Glyph Add(const std::uint8_t* coverage, int pitch, glm::ivec2 size, glm::ivec2 corner);

private:
    glm::ivec2 Reserve(glm::ivec2 size);

    std::deque<Texture> pages_;
    glm::ivec2 next_{0};
    int rowHeight_ = 0;
};

}  // namespace engine
