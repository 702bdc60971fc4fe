// The writable folder on disk. Whenever the program dies, the files of one write are all old or all new.
//
// A write goes aside first and is synced: its first file as ".saving/first", the others under their own names in
// ".saving/rest". Renaming the first file into place is the moment that counts, and the rest follows. So whoever finds
// files in "rest" knows what to do: throw them away while "first" is still there, and move them in once it is not.
//
// The folder is not synced after the renames. A killed program loses nothing by that, and a second wait for the disk
// would add two thirds to every save. A power cut in the next few seconds may bring back the previous save; that its
// files still belong together then rests on the file system keeping renames in order, as journalling ones do.
#pragma once

#include "engine/platform/Folder.h"

#include <filesystem>
#include <memory>

namespace engine {

class DiskFolder : public Folder {
public:
    /// "plimbo" in $XDG_DATA_HOME, or else in ~/.local/share.
    static std::filesystem::path DefaultPlace();

    /// The folder at that place, made if need be. One that is not ours to use costs a line in the log, and the session
    /// goes on in memory with those of its files that can be read. A full disk does not count: it may pass.
    static std::unique_ptr<Folder> OrMemory(const std::filesystem::path& place);

    /// Finishes or undoes a write that was cut short. The folder itself is made by the first write.
    explicit DiskFolder(const std::filesystem::path& place = DefaultPlace());

    std::string root() const override { return root_; }

    bool Exists(const std::string& name) const override;
    std::optional<std::string> Read(const std::string& name) const override;
    std::vector<std::string> List(const std::string& folder) const override;

    void Write(std::span<const FileToWrite> files) override;
    void Remove(const std::string& name) override;
    void CreateFolder(const std::string& folder) override;

private:
    void WriteAside(std::span<const FileToWrite> files);
    void Settle();

    std::filesystem::path root_;
    std::filesystem::path first_;
    std::filesystem::path rest_;
};

}  // namespace engine
