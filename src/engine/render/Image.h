// Pixels in memory: what a picture file holds, what a texture shows and what a camera brings back.
#pragma once

#include "engine/math/Color.h"
#include "engine/math/Math.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A colour in four bytes, with straight alpha.
struct Pixel {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;

    static Pixel From(Color color);
    Color color() const { return Color{float(r), float(g), float(b), float(a)} * (1 / 255.f); }

    bool operator==(const Pixel&) const = default;
};

/// Row 0 is the bottom one, as everywhere in the engine.
class Image {
public:
    Image() = default;
    Image(int width, int height, Color fill = Transparent);

    /// From PNG or JPEG. Damaged data gives none and one line in the log, which calls the picture `name`.
    static std::optional<Image> Decode(std::string_view bytes, std::string_view name);
    std::string EncodePng() const;

    int width() const { return width_; }
    int height() const { return height_; }
    glm::ivec2 size() const { return {width_, height_}; }

    /// Outside the image, the nearest pixel of its edge.
    Color Get(int x, int y) const;
    /// Outside the image, nothing.
    void Set(int x, int y, Color color);
    /// Bilinear; (0, 0) is the lower left corner and (1, 1) the upper right one.
    Color Sample(Vec2 uv) const;

    std::span<Pixel> pixels() { return pixels_; }
    std::span<const Pixel> pixels() const { return pixels_; }

    bool operator==(const Image&) const = default;

private:
    int width_ = 0;
    int height_ = 0;
    std::vector<Pixel> pixels_;
};

}  // namespace engine
