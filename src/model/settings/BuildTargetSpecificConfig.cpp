#include "model/settings/BuildTargetSpecificConfig.h"

#include "Common.h"
#include "engine/base/Text.h"

void BuildTargetSpecificConfig::Init() {
    cache_.clear();
    for (const auto& [type, path] : panels) {
        std::vector<std::string> parts = engine::Split(path, "/Scene/");
        if (parts.size() < 2) {
            Log::Error("settings/VQSettings.yaml: the panel '{}' lies in no folder 'Scene'", path);
            continue;
        }
        cache_[type] = "Scene/" + parts[1].substr(0, parts[1].find('.'));
    }
}

std::optional<std::string> BuildTargetSpecificConfig::GetSpecificPanel(TYPE_POPUP type) const {
    return HasSpecificPanel(type) ? std::optional(cache_.at(type)) : std::nullopt;
}
