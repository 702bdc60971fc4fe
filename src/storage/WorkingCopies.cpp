#include "storage/WorkingCopies.h"

#include "constants/Constants.h"
#include "core/BuildSettings.h"
#include "engine/assets/Package.h"
#include "engine/base/Log.h"
#include "storage/PersistentAssetProvider.h"

void WorkingCopies::DropOutdated() {
    if (!BuildSettings::Get().copiesFollowPackage) return;

    std::vector<std::string> names{"zelkin", "GameTable.bytes", "l10n"};
    for (const char* maps : {Constants::STAGE_PATH, Constants::MAP_PATH}) {
        std::ranges::copy(engine::Package::List(maps), std::back_inserter(names));
    }

    auto& folder = Zelkin::PersistentAssetProvider::impl();
    for (const std::string& name : names) {
        try {
            if (folder.IsExists(name) && folder.ReadBytes(name) != engine::Package::Read(name)) folder.RemoveFile(name);
        } catch (const engine::FileError& error) {
            engine::Log::Warn("the old copy of '{}' stays: {}", name, error.what());
        }
    }
}
