// Packaged files, read where they lie: `StreamingAssetProvider::impl().ReadBytes("zelkin", false)`. So an update
// reaches everybody at once. A name that the package lacks may be that of a file in the writable folder.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Zelkin {

namespace StreamingAssetProvider {
enum class LocationType { None = 0, PersistentData = 1, StreamingAssets = 2 };
}

/// A provider without files.
class StreamingAssetProviderImpl {
public:
    using LocationType = StreamingAssetProvider::LocationType;

    virtual ~StreamingAssetProviderImpl() = default;

    /// Where the packaged file lies; just `path` when there is none.
    virtual std::string GetRealPath(const std::string& path) { return path; }

    /// Whether it can be read. Here and below, `clean` first removes the writable file of that name.
    virtual bool Touch(const std::string&, bool /*clean*/) { return false; }
    virtual std::optional<std::string> ReadText(const std::string&, bool /*clean*/) { return std::nullopt; }
    virtual std::optional<std::string> ReadBytes(const std::string&, bool /*clean*/) { return std::nullopt; }

    // All others are about the writable folder.
    virtual bool IsExists(const std::string& path) { return GetLocations(path) != LocationType::None; }
    virtual LocationType GetLocations(const std::string&) { return LocationType::None; }
    virtual void CreateDirectory(const std::string&) {}
    virtual void RemoveFile(const std::string&) {}
    virtual void RemoveFiles(const std::string&) {}
    virtual std::string WriteText(const std::string& path, std::string_view) { return path; }
    virtual std::string WriteBytes(const std::string& path, std::string_view) { return path; }
    virtual std::string CopyToPersistentAssets(const std::string& path) { return path; }
};

class StreamingAssetProviderAos : public StreamingAssetProviderImpl {
public:
    std::string GetRealPath(const std::string& path) override;
    bool Touch(const std::string& path, bool clean) override;
    std::optional<std::string> ReadText(const std::string& path, bool clean) override;
    std::optional<std::string> ReadBytes(const std::string& path, bool clean) override;
    LocationType GetLocations(const std::string& path) override;
    void CreateDirectory(const std::string& path) override;
    void RemoveFile(const std::string& path) override;
    void RemoveFiles(const std::string& path) override;
    std::string WriteText(const std::string& path, std::string_view text) override;
    std::string WriteBytes(const std::string& path, std::string_view bytes) override;
};

namespace StreamingAssetProvider {
StreamingAssetProviderImpl& impl();
}

}  // namespace Zelkin
