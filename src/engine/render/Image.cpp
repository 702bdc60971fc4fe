/*
 * Holds pixels in memory and converts them from and to picture files. Decode goes from cheap
 * checks to costly ones: signature, announced size, a trial unpacking for PNG, and at last the
 * pixels themselves. Each refusal logs one line and yields no image. Rows are flipped on the way
 * in and out, because files begin at the top and images at the bottom. Reading outside the image
 * is clamped to its edge, which Sample uses to blend at the borders.
 */
#include "engine/render/Image.h"

#include "engine/base/Log.h"

#include <stb_image.h>
#include <stb_image_write.h>

#include <cstring>

namespace engine {
namespace {

constexpr int LongestSide = 4096;
constexpr int MostPixels = 2048 * 2048;

std::uint8_t ToByte(float channel) {
    // Clamping first keeps the cast in range, and the added half rounds to nearest: 0.5 becomes
    // 128.
    return static_cast<std::uint8_t>(Clamp01(channel) * 255 + 0.5f);
}

/// The pixel data of a PNG, still packed.
std::string PackedPixels(std::string_view png) {
    constexpr size_t Signature = 8, Frame = 12;  // a chunk has its length and name before it, and a sum after it
    std::string packed;
    // Room for a whole frame keeps both substr starts inside the data. A length that runs past the
    // end yields what is left and then ends the loop.
    for (size_t at = Signature; at + Frame <= png.size();) {
        size_t length = 0;
        // The length is big-endian. With 13 bytes of data, a chunk at 8 is followed by one at 8 +
        // 12 + 13 = 33.
        for (unsigned char byte : png.substr(at, 4)) length = length << 8 | byte;
        if (png.substr(at + 4, 4) == "IDAT") packed += png.substr(at + 8, length);
        at += Frame + length;
    }
    return packed;
}

// The decoder unpacks whatever is there, however few pixels the file has announced.
bool UnpacksWithinItsSize(std::string_view png, int width, int height) {
    // Deflate expands at most 1032 to 1, so up to 16256 packed bytes stay below 16 MiB and need no
    // trial.
    constexpr size_t BestRatio = 1032, Harmless = 16 << 20;
    const std::string packed = PackedPixels(png);
    if (packed.size() * BestRatio < Harmless) return true;

    // Decode checks the size beforehand, which keeps this product within an int: 4096 by 1024
    // gives about 34 million.
    const int most = (width + 8) * (height + 8) * 8;  // at the most bytes a pixel, with room for interlacing
    const auto room = std::make_unique_for_overwrite<char[]>(most);
    // The result is negative when the stream is broken or does not fit the buffer. The unpacked
    // bytes themselves are thrown away.
    return stbi_zlib_decode_buffer(room.get(), most, packed.data(), static_cast<int>(packed.size())) >= 0;
}

std::nullopt_t Refuse(std::string_view name, std::string_view reason) {
    Log::Error("the picture '{}' cannot be read: {}", name, reason);
    return std::nullopt;
}

}  // namespace

Pixel Pixel::From(Color color) {
    return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)};
}

// Negative sides count as 0. The pixel count uses the clamped members, so they must stay declared
// before pixels_.
Image::Image(int width, int height, Color fill)
    : width_(std::max(width, 0)), height_(std::max(height, 0)), pixels_(size_t(width_) * height_, Pixel::From(fill)) {}

std::optional<Image> Image::Decode(std::string_view bytes, std::string_view name) {
    // Pictures come from the web too: the decoder's other formats stay shut.
    if (!bytes.starts_with("\x89PNG") && !bytes.starts_with("\xFF\xD8")) return Refuse(name, "it is no PNG or JPEG");

    auto data = reinterpret_cast<const stbi_uc*>(bytes.data());
    int length = static_cast<int>(bytes.size()), width = 0, height = 0;
    // This reads the header without decoding pixels, so the limits apply before memory is spent on
    // them.
    if (!stbi_info_from_memory(data, length, &width, &height, nullptr)) return Refuse(name, "it is damaged");
    // The side limit comes first and keeps the product from overflowing. 4096 by 1024 just passes.
    if (std::max(width, height) > LongestSide || width * height > MostPixels) return Refuse(name, "it is too large");
    if (bytes.starts_with("\x89PNG") && !UnpacksWithinItsSize(bytes, width, height)) {
        return Refuse(name, "it is damaged, or holds more than its size");
    }

    stbi_set_flip_vertically_on_load(true);
    // Asking for four channels, whatever the file has, gives the byte layout of Pixel that the
    // copy below relies on.
    std::unique_ptr<stbi_uc, void (*)(void*)> decoded(stbi_load_from_memory(data, length, &width, &height, nullptr, 4),
                                                      stbi_image_free);
    if (!decoded) return Refuse(name, "it is damaged");
    Image image(width, height);
    std::memcpy(static_cast<void*>(image.pixels_.data()), decoded.get(), image.pixels().size_bytes());
    return image;
}

std::string Image::EncodePng() const {
    std::string bytes;
    // An empty image gives an empty string, not a PNG.
    if (pixels_.empty()) return bytes;
    auto append = [](void* to, void* data, int size) { static_cast<std::string*>(to)->append((char*)data, size); };
    stbi_flip_vertically_on_write(true);
    stbi_write_png_to_func(append, &bytes, width_, height_, 4, pixels_.data(), 0);
    return bytes;
}

Color Image::Get(int x, int y) const {
    if (pixels_.empty()) return Transparent;
    // The clamps need sides of at least 1, which the check for an empty image ensures.
    return pixels_[size_t(std::clamp(y, 0, height_ - 1)) * width_ + std::clamp(x, 0, width_ - 1)].color();
}

void Image::Set(int x, int y, Color color) {
    if (x >= 0 && x < width_ && y >= 0 && y < height_) pixels_[size_t(y) * width_ + x] = Pixel::From(color);
}

Color Image::Sample(Vec2 uv) const {
    // Pixel centres lie at halves. In an image 4 wide, u = 0.5 gives 1.5, an even blend of pixels
    // 1 and 2; u = 0 gives -0.5, where Get clamps pixel -1 to 0.
    Vec2 at = glm::clamp(uv, 0.f, 1.f) * Vec2(size()) - 0.5f;
    Vec2 share = glm::fract(at);
    int x = FloorToInt(at.x), y = FloorToInt(at.y);
    return Lerp(Lerp(Get(x, y), Get(x + 1, y), share.x), Lerp(Get(x, y + 1), Get(x + 1, y + 1), share.x), share.y);
}

}  // namespace engine
