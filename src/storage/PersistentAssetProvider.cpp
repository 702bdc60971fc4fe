#include "storage/PersistentAssetProvider.h"

#include "engine/base/Session.h"
#include "engine/base/Text.h"
#include "engine/platform/Files.h"
#include "services/analytics/AnalyticControl.h"

namespace Files = engine::Files;

namespace Zelkin {

std::string PersistentAssetProviderStroage::GetRealPath(const std::string& path) {
    return Files::FullPath(path);
}

bool PersistentAssetProviderStroage::IsExists(const std::string& path) {
    return Files::Exists(path);
}

void PersistentAssetProviderStroage::CreateDirectory(const std::string& path) {
    Files::CreateFolder(path);
}

void PersistentAssetProviderStroage::RemoveFile(const std::string& path) {
    Files::Remove(path);
}

void PersistentAssetProviderStroage::RemoveFiles(const std::string& path) {
    for (const std::string& name : Files::List(path)) Files::Remove(name);
}

std::optional<std::string> PersistentAssetProviderStroage::ReadText(const std::string& path) {
    return FileText(ReadBytes(path));
}

std::string PersistentAssetProviderStroage::WriteText(const std::string& path, std::string_view text) {
    return WriteBytes(path, text);
}

std::optional<std::string> PersistentAssetProviderStroage::ReadBytes(const std::string& path) {
    return Files::Read(path);
}

std::string PersistentAssetProviderStroage::WriteBytes(const std::string& path, std::string_view bytes) {
    std::string fullPath = GetRealPath(path);
    WriteTogether({{fullPath, bytes}});
    return fullPath;
}

bool PersistentAssetProviderStroage::WriteTogether(std::vector<engine::FileToWrite> files) {
    try {
        Files::WriteTogether(std::move(files));
        return true;
    } catch (const engine::FileError& error) {
        AnalyticControl::RecordCustomException(engine::ClassName(typeid(error)), error.what(), "");
        return false;
    }
}

PersistentAssetProviderImpl& PersistentAssetProvider::impl() {
    return engine::PerSession<PersistentAssetProviderStroage>();
}

std::optional<std::string> FileText(std::optional<std::string> bytes) {
    constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
    if (bytes && bytes->starts_with(ByteOrderMark)) bytes->erase(0, ByteOrderMark.size());
    return bytes;
}

}  // namespace Zelkin
