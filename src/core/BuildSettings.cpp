#include "core/BuildSettings.h"

#include "engine/assets/Settings.h"

namespace {

void RequireLength(std::string_view name, const std::string& key, size_t length) {
    if (key.size() == length) return;
    throw engine::ContentError(fmt::format("settings/BuildSettings.yaml: {} needs {} characters", name, length));
}

struct LoadedSettings {
    LoadedSettings() {
        if (!engine::ReadSettings("BuildSettings", settings)) {
            throw engine::ContentError(
                "cannot read settings/BuildSettings.yaml in the folder 'package' beside the program");
        }
        RequireLength("dataKey", settings.dataKey, 32);
        RequireLength("dataIV", settings.dataIV, 16);
        RequireLength("encSalt", settings.encSalt, 16);
        RequireLength("preferenceKey", settings.preferenceKey, 27);
    }

    BuildSettings settings;
};

}  // namespace

const BuildSettings& BuildSettings::Get() {
    return engine::PerSession<LoadedSettings>().settings;
}
