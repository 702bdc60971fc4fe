// What the library's and the game's download helpers share: files in the writable folder that stand in for an address.
// Addresses come from outside, so a path that leads out of the folder is simply a file that is not there.
#pragma once

#include "Common.h"

#include <optional>
#include <string>

namespace engine {
class Picture;
}

namespace DownloadCache {

inline bool IsWebAddress(const std::string& url) {
    return url.starts_with("http");
}

bool Exists(const std::string& path);
/// None also when the file cannot be read.
std::optional<std::string> Read(const std::string& path);
/// The file that the address itself names, if it is no web address.
std::optional<std::string> ReadLocal(const std::string& url);

/// Shows the local or the cached picture. False when there is none; a damaged cache file is deleted.
bool ShowPicture(const std::string& url, const std::string& cachePath, engine::Picture& widget);

}  // namespace DownloadCache
