// The game's door to the writable folder: `PersistentAssetProvider::impl().ReadText("rud.dat")`. Paths are relative
// names or full paths inside the folder. A write that fails is reported and keeps the old file; any other failure, and
// a path that leads outside, throws `engine::FileError`.
#pragma once

#include "engine/platform/Folder.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zelkin {

/// A provider without files.
class PersistentAssetProviderImpl {
public:
    virtual ~PersistentAssetProviderImpl() = default;

    virtual std::string GetRealPath(const std::string& path) { return path; }
    virtual bool IsExists(const std::string&) { return false; }
    virtual void CreateDirectory(const std::string&) {}
    virtual void RemoveFile(const std::string&) {}
    /// The files directly inside a folder.
    virtual void RemoveFiles(const std::string&) {}

    // Reads give none for a missing file; writes give the full path.
    virtual std::optional<std::string> ReadText(const std::string&) { return std::nullopt; }
    virtual std::string WriteText(const std::string& path, std::string_view) { return path; }
    virtual std::optional<std::string> ReadBytes(const std::string&) { return std::nullopt; }
    virtual std::string WriteBytes(const std::string& path, std::string_view) { return path; }

    /// The package is read-only, so no provider copies anything.
    virtual std::string CopyToStreamingAssets(const std::string& path) { return path; }

    /// All of the files or none, even if the program is killed. False when it was none.
    virtual bool WriteTogether(std::vector<engine::FileToWrite>) { return false; }
};

class PersistentAssetProviderStroage : public PersistentAssetProviderImpl {
public:
    std::string GetRealPath(const std::string& path) override;
    bool IsExists(const std::string& path) override;
    void CreateDirectory(const std::string& path) override;
    void RemoveFile(const std::string& path) override;
    void RemoveFiles(const std::string& path) override;
    std::optional<std::string> ReadText(const std::string& path) override;
    std::string WriteText(const std::string& path, std::string_view text) override;
    std::optional<std::string> ReadBytes(const std::string& path) override;
    std::string WriteBytes(const std::string& path, std::string_view bytes) override;
    bool WriteTogether(std::vector<engine::FileToWrite> files) override;
};

namespace PersistentAssetProvider {
PersistentAssetProviderImpl& impl();
}

/// A file's bytes as text: without the byte-order mark that some editors put first.
std::optional<std::string> FileText(std::optional<std::string> bytes);

}  // namespace Zelkin
