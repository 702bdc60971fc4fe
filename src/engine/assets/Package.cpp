/*
 * Finds and reads files by their name within a stack of folders, the session's list, searched
 * front to back. Read goes through Locate, and ReadContent through Read, so the check on names and
 * the order of folders hold for all three.
 */
#include "engine/assets/Package.h"

#include <algorithm>
#include <fstream>
#include <set>

namespace engine::Package {
namespace {

namespace fs = std::filesystem;

struct Folders {
    // Taken from the running program's own path, so the working directory does not matter.
    std::vector<fs::path> list{fs::read_symlink("/proc/self/exe").parent_path() / "package"};
};

bool StaysInside(const fs::path& name) {
    // An absolute name would replace the folder when joined to it. Compared part by part: "a..b"
    // passes, "x/../y" does not.
    return name.is_relative() && std::ranges::find(name, "..") == name.end();
}

}  // namespace

void AddFolder(fs::path folder) {
    auto& folders = PerSession<Folders>().list;
    folders.insert(folders.begin(), std::move(folder));
}

std::optional<fs::path> Locate(std::string_view name) {
    if (!StaysInside(name)) return std::nullopt;
    for (const fs::path& folder : PerSession<Folders>().list) {
        // With an error code, a folder that does not exist is passed over instead of throwing.
        std::error_code error;
        if (fs::is_regular_file(folder / name, error)) return folder / name;
    }
    return std::nullopt;
}

std::optional<std::string> Read(std::string_view name) {
    std::optional<fs::path> path = Locate(name);
    if (!path) return std::nullopt;
    std::ifstream file(*path, std::ios::binary | std::ios::ate);
    if (!file) return std::nullopt;
    // The file was opened at its end, so the position is its size.
    std::string bytes(file.tellg(), '\0');
    if (!file.seekg(0).read(bytes.data(), std::ssize(bytes))) return std::nullopt;
    return bytes;
}

std::optional<Node> ReadContent(const std::string& name) {
    std::optional<std::string> text = Read(name);
    if (!text) return std::nullopt;
    return Node::Parse(*text, "content/" + name);  // where the author will look for it
}

std::vector<std::string> List(std::string_view folder) {
    std::set<std::string> names;
    for (const fs::path& top : PerSession<Folders>().list) {
        std::error_code error;
        for (const auto& entry : fs::recursive_directory_iterator(top / folder, error)) {
            // Relative to the top folder, so a result can be given to Read; the set drops names
            // that several folders share.
            if (entry.is_regular_file()) names.insert(entry.path().lexically_relative(top));
        }
    }
    return {names.begin(), names.end()};
}

}  // namespace engine::Package
