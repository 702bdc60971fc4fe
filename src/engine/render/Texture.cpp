/*
 * Finds pictures by path through the package's cache, and lets their pixels be dropped and read
 * again when next needed. A path_ that is not empty marks a texture whose pixels can be had from
 * its file.
 */
#include "engine/render/Texture.h"

#include "engine/assets/Package.h"
#include "engine/base/Log.h"

#include <set>

namespace engine {
namespace {

struct Missed : std::set<std::string> {};

std::string FileOf(const std::string& path) {
    return "pictures/" + path + ".png";
}

std::optional<Image> Read(const std::string& path) {
    const std::optional<std::string> bytes = Package::Read(FileOf(path));
    return bytes ? Image::Decode(*bytes, path) : std::nullopt;
}

}  // namespace

bool Texture::Exists(const std::string& path) {
    return Package::Locate(FileOf(path)).has_value();
}

std::shared_ptr<Texture> Texture::Find(const std::string& path) {
    return Package::Cached<Texture>(path, [&]() -> std::shared_ptr<Texture> {
        std::optional<Image> image = Read(path);
        if (!image) return nullptr;
        // Without a slash, rfind gives npos and npos + 1 is 0, so the whole path becomes the name.
        auto texture = std::make_shared<Texture>(std::move(*image), path.substr(path.rfind('/') + 1));
        texture->path_ = path;
        return texture;
    });
}

std::shared_ptr<Texture> Texture::Load(const std::string& path) {
    std::shared_ptr<Texture> texture = Find(path);
    // Remembering the misses keeps a path from being warned about twice in a session.
    bool isFirstMiss = !texture && PerSession<Missed>().insert(path).second;
    if (isFirstMiss && !Exists(path)) Log::Warn("no picture '{}'", path);
    return texture;
}

std::shared_ptr<Texture> Texture::FromNode(const Node& node) {
    if (node.AsText().empty()) return nullptr;
    if (!Exists(node.AsText())) node.Fail(fmt::format("there is no picture '{}'", node.text));
    return Find(node.text);
}

const Image& Texture::image() const {
    if (const auto size = std::exchange(sizeAway_, std::nullopt)) {
        // If the file can no longer be read, a new image of the same size stands in, so the size
        // holds.
        image_ = Read(path_).value_or(Image(size->x, size->y));
    }
    return image_;
}

Image& Texture::Edit() {
    // The pixels must be back before path_ is cleared, as they cannot be read afterwards. Without
    // a path, PutPixelsAway leaves the edited pixels alone.
    image();
    path_.clear();
    ++revision_;
    return image_;
}

void Texture::PutPixelsAway() const {
    // A second call would record the size of the emptied image.
    if (path_.empty() || sizeAway_) return;
    sizeAway_ = image_.size();
    image_ = {};
}

}  // namespace engine
