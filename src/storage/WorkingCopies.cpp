#include "storage/WorkingCopies.h"

#include "core/BuildSettings.h"
#include "engine/assets/Package.h"
#include "engine/base/Log.h"
#include "storage/PersistentAssetProvider.h"

void WorkingCopies::DropOutdated() {
    if (!BuildSettings::Get().copiesFollowPackage) return;

    auto& folder = Zelkin::PersistentAssetProvider::impl();
    for (const char* name : {"zelkin", "GameTable.bytes", "l10n"}) {
        try {
            if (folder.IsExists(name) && folder.ReadBytes(name) != engine::Package::Read(name)) folder.RemoveFile(name);
        } catch (const engine::FileError& error) {
            engine::Log::Warn("the old copy of '{}' stays: {}", name, error.what());
        }
    }
}
