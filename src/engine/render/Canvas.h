// Flat geometry on its way to the screen: quads in world space, unlit, two-sided and blended in the order in which they
// were added. Models in front of them hide them; they themselves hide nothing that comes later.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Shapes.h"

#include <array>
#include <optional>
#include <vector>

namespace engine {

class Texture;

struct FlatVertex {
    Vec3 position;
    Vec2 uv;  // (0, 0) is the texture's lower left corner
    Color color;
};

/// Corners in order round the edge. Two equal corners make a triangle.
using Quad = std::array<FlatVertex, 4>;

/// The quad of a rectangle in the xy plane of `toWorld`: lower left, upper left, upper right, lower right.
Quad MakeQuad(const Mat4& toWorld, Rect rect, Color color, Rect uv = {0, 0, 1, 1});

/// How glyphs are drawn. For an outline, draw the whole text grown and in the outline's colour first, then as it is:
/// that way no letter's outline covers its neighbour. A shadow is the same, moved.
struct TextStyle {
    float grow = 0;  // ems; with `blur` at most `Font::Reach`
    float blur = 0;

    bool operator==(const TextStyle&) const = default;
};

struct Brush {
    const Texture* texture = nullptr;  // times the corners' colours; null is white
    std::optional<TextStyle> text;     // the texture holds glyphs
    std::optional<Rect> clip;          // in world x and y, for a camera that looks along z
    bool additive = false;             // adds light instead of covering

    bool operator==(const Brush&) const = default;
};

struct Canvas {
    struct Batch {
        Brush brush;
        size_t first;  // in `quads`
        size_t count;
    };

    /// Quads that follow one another with equal brushes are drawn together.
    void Add(const Brush& brush, const Quad& quad);

    std::vector<Quad> quads;
    std::vector<Batch> batches;
};

}  // namespace engine
