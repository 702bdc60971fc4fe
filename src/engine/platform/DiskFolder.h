// The writable folder on disk. Whenever the program dies, the files of one write are all old or all new.
//
// A write goes aside first and is synced: its first file as ".saving/first", the others under their own names in
// ".saving/rest". Renaming the first file into place is the moment that counts, and the rest follows. So whoever finds
// files in "rest" knows what to do: throw them away while "first" is still there, and move them in once it is not.
// Last of all the folder is synced, or a power cut could bring back the previous save.
#pragma once

#include "engine/platform/Folder.h"

#include <filesystem>
#include <memory>

namespace engine {

class DiskFolder : public Folder {
public:
    struct InUse : std::runtime_error {
        using runtime_error::runtime_error;
    };

    /// "plimbo" in $XDG_DATA_HOME, or else in ~/.local/share.
    static std::filesystem::path DefaultPlace();

    /// The folder at that place, made if need be. One that is not ours to use costs a line in the log, and the session
    /// goes on with those of its files that can be read, while every write fails as on a full disk.
    /// It is locked for as long as it lives, since two programs would save over each other: the second throws `InUse`.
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
    class OpenFile;

    static std::unique_ptr<Folder> CopyIntoMemory(const std::filesystem::path& place, const std::string& failure);
    void WriteAside(std::span<const FileToWrite> files);
    void Settle();

    std::filesystem::path root_;
    std::filesystem::path first_;
    std::filesystem::path rest_;
    std::shared_ptr<OpenFile> lock_;
};

}  // namespace engine
