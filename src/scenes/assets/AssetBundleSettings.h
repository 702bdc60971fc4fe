// Which content group, or bundle, a template belongs to, and which groups a scene needs. A group's name is also the
// folder of its templates in the package. settings/AssetBundleSettings.yaml need not exist.
#pragma once

#include "enginekit/objects/SingletonSO.h"
#include "model/enums/Screens.h"

#include <string>
#include <vector>

class AssetBundleSettings : public SingletonSO<AssetBundleSettings> {
public:
    /// Flags; a settings file writes their sum.
    enum class BundleScene {
        Splash = 1,
        Intro = 2,
        Title = 4,
        Lobby = 8,
        Tutorial = 16,
        GameAdventure = 32,
        GameRace = 64,
        GameCrazy = 128
    };

    struct BundleSetting {
        std::string bundleName;
        bool download = false;  // with the common download
        BundleScene scenes{};

        static void Describe(auto& d) {
            d.Field("bundleName", &BundleSetting::bundleName);
            d.Field("download", &BundleSetting::download);
            d.Field("scenes", &BundleSetting::scenes);
        }
    };

    /// Of a track's, a map's or a sound's template; empty when it belongs to no kit.
    static std::string GetBundleName(const std::string& name);
    /// Of a car's or a pet's model; empty for anything else.
    static std::string GetUnitBundleName(const std::string& name);
    static std::string GetCarBundleName(int mid);
    static std::string GetPetBundleName(int mid);

    bool IsDownloadNeeded(const std::string& name) const;
    /// Those listed for the scene, then the player's car and pet, then the chapter's kits.
    std::vector<std::string> GetBundles(TYPE_SCENE sceneType) const;

    static void Describe(auto& d) { d.Field("bundleSettings", &AssetBundleSettings::bundleSettings); }

    std::vector<BundleSetting> bundleSettings;
};

namespace BundleSceneUtil {

using Flags = AssetBundleSettings::BundleScene;

constexpr Flags Set(Flags a, Flags b) {
    return Flags(int(a) | int(b));
}

constexpr Flags Unset(Flags a, Flags b) {
    return Flags(int(a) & ~int(b));
}

constexpr bool Has(Flags a, Flags b) {
    return Flags(int(a) & int(b)) == b;
}

constexpr Flags Toogle(Flags a, Flags b) {
    return Flags(int(a) ^ int(b));
}

}  // namespace BundleSceneUtil
