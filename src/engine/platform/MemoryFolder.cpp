/*
 * Keeps files in a map under their whole names, and folders in a set of their own that starts with
 * the top, "". `Write` and `CreateFolder` add a file's folders along with it, and `List` relies on
 * that set to tell an empty folder from a missing one.
 */
#include "engine/platform/MemoryFolder.h"

namespace engine {
namespace {

std::string FolderOf(const std::string& name) {
    size_t slash = name.rfind('/');
    return slash == std::string::npos ? "" : name.substr(0, slash);
}

}  // namespace

std::optional<std::string> MemoryFolder::Read(const std::string& name) const {
    auto found = files_.find(name);
    if (found == files_.end()) return std::nullopt;
    return found->second;
}

std::vector<std::string> MemoryFolder::List(const std::string& folder) const {
    if (!folders_.contains(folder)) throw FileError("list", root() + "/" + folder, "No such file or directory");
    std::vector<std::string> names;
    for (const auto& [name, bytes] : files_) {
        // Only files directly inside match: "maps/old/2.txt" belongs to "maps/old", not to "maps".
        // The map's order gives the sorted result.
        if (FolderOf(name) == folder) names.push_back(name);
    }
    return names;
}

void MemoryFolder::Write(std::span<const FileToWrite> files) {
    ++writeCount;
    FailIfAsked("write", files.front().name);
    // All files are checked before the first is stored, so a refusal here leaves the old ones
    // untouched.
    for (const FileToWrite& file : files) {
        if (folders_.contains(file.name)) throw FileError("write", root() + "/" + file.name, "Is a directory");
        if (Exists(FolderOf(file.name))) throw FileError("write", root() + "/" + file.name, "Not a directory");
    }
    for (const FileToWrite& file : files) {
        CreateFolder(FolderOf(file.name));
        files_[file.name] = file.bytes;
    }
}

void MemoryFolder::Remove(const std::string& name) {
    FailIfAsked("remove", name);
    files_.erase(name);
}

void MemoryFolder::CreateFolder(const std::string& folder) {
    // Also ends the recursion below, since "" is there from the start. A folder that exists needs
    // no change, and so succeeds even while `failure` is set.
    if (folders_.contains(folder)) return;
    FailIfAsked("create", folder);
    CreateFolder(FolderOf(folder));
    folders_.insert(folder);
}

void MemoryFolder::FailIfAsked(std::string_view deed, const std::string& name) const {
    if (!failure.empty()) throw FileError(deed, root() + "/" + name, failure);
}

}  // namespace engine
