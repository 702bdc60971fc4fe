// The settings of this build of the game, from content/settings/VQSettings.yaml. So far its version and its targets.
#pragma once

#include "engine/platform/Device.h"
#include "enginekit/objects/SingletonSO.h"
#include "model/settings/BuildTargetSpecificConfig.h"

#include <string>
#include <vector>

struct VQSettings : SingletonSO<VQSettings> {
    /// The selected target. Throws when there is no such one.
    static BuildTargetSpecificConfig& config() { return instance().targets.at(instance().selectedConfigIdx); }

    static void Describe(auto& d) {
        d.Field("targets", &VQSettings::targets);
        d.Field("selectedConfigIdx", &VQSettings::selectedConfigIdx);
        d.Field("version", &VQSettings::version);
    }

    std::vector<BuildTargetSpecificConfig> targets;
    int selectedConfigIdx = 0;
    std::string version = engine::Device::Get().program.version;
};
