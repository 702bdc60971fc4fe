// The packaged folder: the read-only files that the build makes from content/. It lies beside the program.
#pragma once

#include "engine/assets/Node.h"
#include "engine/base/Session.h"

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace engine::Package {

/// Files in this folder come before those of the same name in the folders added earlier.
void AddFolder(std::filesystem::path folder);

/// None when there is no such file, or when the name leads out of the package.
std::optional<std::filesystem::path> Locate(std::string_view name);
std::optional<std::string> Read(std::string_view name);
/// Throws `ContentError` when the file is there but damaged.
std::optional<Node> ReadContent(const std::string& name);

/// The names of all files below a folder of the package, sorted.
std::vector<std::string> List(std::string_view folder);

template <class Asset>
struct Cache : std::map<std::string, std::shared_ptr<Asset>> {};

/// The session's one asset of that class and path. `load` runs once, also when it gives none.
template <class Asset, class Load>
std::shared_ptr<Asset> Cached(const std::string& path, Load load) {
    auto& cache = PerSession<Cache<Asset>>();
    if (auto found = cache.find(path); found != cache.end()) return found->second;
    return cache[path] = load();
}

}  // namespace engine::Package
