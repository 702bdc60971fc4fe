/*
 * Turns each name into its tidy relative form, then hands the work to the session's folder. Names
 * that lead out, and writes that contradict themselves, throw before the folder sees them.
 */
#include "engine/platform/Files.h"

#include "engine/base/Session.h"
#include "engine/base/Text.h"
#include "engine/platform/MemoryFolder.h"

#include <fmt/core.h>

namespace engine::Files {
namespace {

struct ChosenFolder {
    std::unique_ptr<Folder> folder = std::make_unique<MemoryFolder>();
};

Folder& TheFolder() {
    return *PerSession<ChosenFolder>().folder;
}

/// The name as back ends want it; none when it leads outside.
std::optional<std::string> Tidy(std::string_view name) {
    if (name.find('\0') != name.npos) return std::nullopt;  // the system would stop reading there
    if (name.starts_with('/')) {
        std::string root = TheFolder().root();
        // The slash matters: with the root "/data", the name "/database/1.txt" must not pass as
        // inside.
        if (name != root && !name.starts_with(root + '/')) return std::nullopt;
        name.remove_prefix(root.size());
    }
    std::string tidy;
    for (const std::string& step : Split(name, "/")) {
        // Any ".." is refused, even in "a/../b", which would stay inside.
        if (step == ".." || step == Folder::Workshop) return std::nullopt;
        // "maps//./1.txt" becomes "maps/1.txt", so one file has one name however it is spelled.
        if (step.empty() || step == ".") continue;
        if (!tidy.empty()) tidy += '/';
        tidy += step;
    }
    return tidy;
}

std::string Inside(std::string_view name) {
    std::optional<std::string> tidy = Tidy(name);
    if (!tidy) throw FileError("use", name, "the name leads out of the data folder");
    return *tidy;
}

}  // namespace

void Use(std::unique_ptr<Folder> folder) {
    // The previous folder is destroyed here, and with a `MemoryFolder` its files go too.
    PerSession<ChosenFolder>().folder = std::move(folder);
}

bool StaysInside(std::string_view name) {
    return Tidy(name).has_value();
}

std::string FullPath(std::string_view name) {
    std::string tidy = Inside(name);
    return tidy.empty() ? TheFolder().root() : TheFolder().root() + '/' + tidy;
}

bool Exists(std::string_view name) {
    return TheFolder().Exists(Inside(name));
}

std::optional<std::string> Read(std::string_view name) {
    return TheFolder().Read(Inside(name));
}

std::vector<std::string> List(std::string_view folder) {
    return TheFolder().List(Inside(folder));
}

void Write(std::string_view name, std::string_view bytes) {
    WriteTogether({{std::string(name), bytes}});
}

void WriteTogether(std::vector<FileToWrite> files) {
    // Tidied before the comparison below, or "a//b" and "a/b" would pass as two files.
    for (FileToWrite& file : files) file.name = Inside(file.name);
    for (const FileToWrite& file : files) {
        if (std::ranges::count(files, file.name, &FileToWrite::name) > 1) {
            throw FileError("write", FullPath(file.name), "it is named twice");
        }
        // Writing "maps" and "maps/1.txt" together would need "maps" to be both file and folder.
        // The added slash keeps "map" from blocking "maps/1.txt".
        auto isInTheWay = [&](const FileToWrite& other) { return file.name.starts_with(other.name + '/'); };
        if (std::ranges::any_of(files, isInTheWay)) throw FileError("write", FullPath(file.name), "Not a directory");
    }
    // Back ends look at the first file without asking whether there is one, so an empty list must
    // end here.
    if (!files.empty()) TheFolder().Write(files);
}

std::string KeepAside(std::string_view name) {
    std::optional<std::string> bytes = Read(name);
    if (!bytes) throw FileError("keep aside", FullPath(name), "No such file or directory");
    std::string copy = fmt::format("{}.damaged", name);
    // A copy with the same bytes is used again, so keeping the same damage twice adds no file. If
    // "a.damaged" holds other bytes, "a.damaged2" is tried next.
    for (int number = 2; Exists(copy) && Read(copy) != bytes; ++number)
        copy = fmt::format("{}.damaged{}", name, number);
    Write(copy, *bytes);
    return copy;
}

void Remove(std::string_view name) {
    // `Exists` is true for files only, so a folder's name does nothing here.
    if (Exists(name)) TheFolder().Remove(Inside(name));
}

void CreateFolder(std::string_view folder) {
    TheFolder().CreateFolder(Inside(folder));
}

}  // namespace engine::Files
