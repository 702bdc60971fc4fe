#include "storage/transfer/DownloadCache.h"

#include "engine/platform/Files.h"
#include "engine/ui/Picture.h"

namespace DownloadCache {
namespace {

namespace Files = engine::Files;

// The widget changes only after the bytes are decoded, so it keeps its old picture when they are
// damaged.
bool Show(const std::string& bytes, const std::string& name, engine::Picture& widget) {
    std::optional<engine::Image> image = engine::Image::Decode(bytes, name);
    if (image) widget.texture = std::make_shared<engine::Texture>(std::move(*image), name);
    return image.has_value();
}

}  // namespace

bool Exists(const std::string& path) {
    // The path is checked first, so the disk is not asked about files outside the folder.
    return Files::StaysInside(path) && Files::Exists(path);
}

std::optional<std::string> Read(const std::string& path) {
    try {
        if (Exists(path)) return Files::Read(path);
    } catch (const engine::FileError& error) {
        Log::Warn("{}", error.what());
    }
    return std::nullopt;
}

std::optional<std::string> ReadLocal(const std::string& url) {
    return IsWebAddress(url) ? std::nullopt : Read(url);
}

bool ShowPicture(const std::string& url, const std::string& cachePath, engine::Picture& widget) {
    if (std::optional<std::string> local = ReadLocal(url)) return Show(*local, url, widget);
    std::optional<std::string> cached = Read(cachePath);
    if (!cached) return false;
    if (Show(*cached, cachePath, widget)) return true;
    // With the damaged file gone, the next call finds no cache and the caller can download again.
    // A damaged local file is left alone.
    engine::Guarded(Files::Remove, cachePath);
    return false;
}

}  // namespace DownloadCache
