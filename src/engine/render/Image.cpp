#include "engine/render/Image.h"

#include "engine/base/Log.h"

#include <stb_image.h>
#include <stb_image_write.h>

#include <cstring>

namespace engine {
namespace {

constexpr int LongestSide = 8192;

std::uint8_t ToByte(float channel) {
    return static_cast<std::uint8_t>(Clamp01(channel) * 255 + 0.5f);
}

std::nullopt_t Refuse(std::string_view name, std::string_view reason) {
    Log::Error("the picture '{}' cannot be read: {}", name, reason);
    return std::nullopt;
}

}  // namespace

Pixel Pixel::From(Color color) {
    return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)};
}

Image::Image(int width, int height, Color fill)
    : width_(std::max(width, 0)), height_(std::max(height, 0)), pixels_(size_t(width_) * height_, Pixel::From(fill)) {}

std::optional<Image> Image::Decode(std::string_view bytes, std::string_view name) {
    // Pictures come from the web too: the decoder's other formats stay shut.
    if (!bytes.starts_with("\x89PNG") && !bytes.starts_with("\xFF\xD8")) return Refuse(name, "it is no PNG or JPEG");

    auto data = reinterpret_cast<const stbi_uc*>(bytes.data());
    int length = static_cast<int>(bytes.size()), width = 0, height = 0;
    stbi_info_from_memory(data, length, &width, &height, nullptr);
    if (std::max(width, height) > LongestSide) return Refuse(name, "it is too large");

    stbi_set_flip_vertically_on_load(true);
    std::unique_ptr<stbi_uc, void (*)(void*)> decoded(stbi_load_from_memory(data, length, &width, &height, nullptr, 4),
                                                      stbi_image_free);
    if (!decoded) return Refuse(name, "it is damaged");
    Image image(width, height);
    std::memcpy(static_cast<void*>(image.pixels_.data()), decoded.get(), image.pixels().size_bytes());
    return image;
}

std::string Image::EncodePng() const {
    std::string bytes;
    if (pixels_.empty()) return bytes;
    auto append = [](void* to, void* data, int size) { static_cast<std::string*>(to)->append((char*)data, size); };
    stbi_flip_vertically_on_write(true);
    stbi_write_png_to_func(append, &bytes, width_, height_, 4, pixels_.data(), 0);
    return bytes;
}

Color Image::Get(int x, int y) const {
    if (pixels_.empty()) return Transparent;
    return pixels_[size_t(std::clamp(y, 0, height_ - 1)) * width_ + std::clamp(x, 0, width_ - 1)].color();
}

void Image::Set(int x, int y, Color color) {
    if (x >= 0 && x < width_ && y >= 0 && y < height_) pixels_[size_t(y) * width_ + x] = Pixel::From(color);
}

Color Image::Sample(Vec2 uv) const {
    Vec2 at = glm::clamp(uv, 0.f, 1.f) * Vec2(size()) - 0.5f;
    Vec2 share = glm::fract(at);
    int x = TruncateToInt(std::floor(at.x)), y = TruncateToInt(std::floor(at.y));
    return Lerp(Lerp(Get(x, y), Get(x + 1, y), share.x), Lerp(Get(x, y + 1), Get(x + 1, y + 1), share.x), share.y);
}

}  // namespace engine
