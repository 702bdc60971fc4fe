#include "storage/SnapshotRestore.h"

#include "core/ciphers/ConvertUtil.h"
#include "engine/platform/Files.h"
#include "engine/platform/Preferences.h"
#include "enginekit/device/DeviceUtil.h"
#include "storage/EncryptedPrefs.h"
#include "storage/PersistentAssetProvider.h"
#include "storage/PrefsArrayText.h"

namespace Files = engine::Files;
namespace Preferences = engine::Preferences;

namespace Zelkin {

template <class T>
void SnapshotRestore::AddPreference(const SnapshotItem& item, auto set) {
    if (item.key == DeviceUtil::UniqueIdentifierKey) return;  // another device's would void every digest here
    preferences_.push_back([set, key = item.key, value = item.As<T>()] { set(key, value); });
}

template <class T>
void SnapshotRestore::AddScalar(const SnapshotItem& item, auto setGuarded, auto setPlain) {
    item.isEncrypted ? AddPreference<T>(item, setGuarded) : AddPreference<T>(item, setPlain);
}

void SnapshotRestore::Add(const SnapshotItem& item) {
    using enum DataSnapshot::ValueType;
    using std::vector;
    switch (item.type) {
        case Float: return AddScalar<float>(item, EncryptedPrefs::SetFloat, Preferences::SetFloat);
        case Int: return AddScalar<int>(item, EncryptedPrefs::SetInt, Preferences::SetInt);
        case Bool: return AddScalar<bool>(item, EncryptedPrefs::SetBool, Preferences::SetInt);
        case String: return AddScalar<std::string>(item, EncryptedPrefs::SetString, Preferences::SetString);
        case FloatArray: return AddPreference<vector<float>>(item, EncryptedPrefs::SetFloatArray);
        case IntArray: return AddPreference<vector<int>>(item, EncryptedPrefs::SetIntArray);
        case BoolArray: return AddPreference<vector<bool>>(item, EncryptedPrefs::SetBoolArray);
        case StringArray:
            PrefsArrayText::Encode(0, item.As<vector<std::string>>());  // a text that is too long has to throw now
            return AddPreference<vector<std::string>>(item, EncryptedPrefs::SetStringArray);
        case File: return AddFile(item);
        default: return;
    }
}

void SnapshotRestore::AddFile(const SnapshotItem& item) {
    if (item.key.starts_with('/') || !Files::StaysInside(item.key)) return;
    std::string path = Files::FullPath(item.key);
    if (path == Files::FullPath(Preferences::FileName)) return;
    auto text = item.As<std::string>();
    files_[path] = item.isEncrypted ? ConvertUtil::EncryptData(text) : text;
}

bool SnapshotRestore::CarryOut() {
    std::vector<engine::FileToWrite> files;
    for (const auto& [path, bytes] : files_) files.push_back({path, bytes});
    if (!PersistentAssetProvider::impl().WriteTogether(std::move(files))) return false;
    for (const auto& write : preferences_) write();
    return true;
}

}  // namespace Zelkin
