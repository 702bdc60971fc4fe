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

}  // namespace

bool Texture::Exists(const std::string& path) {
    return Package::Locate(FileOf(path)).has_value();
}

std::shared_ptr<Texture> Texture::Find(const std::string& path) {
    return Package::Cached<Texture>(path, [&]() -> std::shared_ptr<Texture> {
        std::optional<std::string> bytes = Package::Read(FileOf(path));
        std::optional<Image> image = bytes ? Image::Decode(*bytes, path) : std::nullopt;
        if (!image) return nullptr;
        return std::make_shared<Texture>(std::move(*image), path.substr(path.rfind('/') + 1));
    });
}

std::shared_ptr<Texture> Texture::Load(const std::string& path) {
    std::shared_ptr<Texture> texture = Find(path);
    bool isFirstMiss = !texture && PerSession<Missed>().insert(path).second;
    if (isFirstMiss && !Exists(path)) Log::Warn("no picture '{}'", path);
    return texture;
}

std::shared_ptr<Texture> Texture::FromNode(const Node& node) {
    if (node.AsText().empty()) return nullptr;
    if (!Exists(node.AsText())) node.Fail(fmt::format("there is no picture '{}'", node.text));
    return Find(node.text);
}

}  // namespace engine
