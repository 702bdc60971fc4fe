#include "scenes/assets/AssetBundleSettings.h"

#include "constants/Constants.h"
#include "core/collections/LRUCache.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "storage/tables/Tables.h"

#include <span>

namespace {

struct Kit {
    NamePattern pattern;
    std::string_view stem;  // the pattern's number follows it

    std::string Bundle(int number) const { return fmt::format("{}{}", stem, number); }
};

constexpr Kit ChapterKits[] = {
    {Constants::REGEX_AREA_KIT, "areakit/area"},
    {Constants::REGEX_WORLD_KIT, "worldkit/world"},
    {Constants::REGEX_GAME_KIT, "gamekit/game"},
};
constexpr Kit CarKit{Constants::REGEX_CAR_KIT, "carkit/car"};
constexpr Kit PetKit{Constants::REGEX_PET_KIT, "petkit/pet"};
constexpr Kit UnitKits[] = {CarKit, PetKit};

struct BundleNameCache : Zelkin::LRUCache<std::string, std::string> {
    BundleNameCache() : LRUCache(150) {}
};

std::string BundleAmong(std::span<const Kit> kits, const std::string& name) {
    for (const Kit& kit : kits) {
        if (auto groups = kit.pattern.Match(name)) return kit.Bundle(engine::ParseInt(groups->at(1)).value_or(0));
    }
    return "";
}

AssetBundleSettings::BundleScene FlagOf(TYPE_SCENE sceneType) {
    using enum AssetBundleSettings::BundleScene;
    // In the order of `TYPE_SCENE`, which is not that of the flags.
    constexpr std::array flags{Splash, Intro, Tutorial, Title, Lobby, GameAdventure, GameRace, GameCrazy};
    const auto index = static_cast<size_t>(sceneType);
    return index < flags.size() ? flags[index] : Lobby;
}

bool ShowsUnits(TYPE_SCENE sceneType) {
    return sceneType >= TYPE_SCENE::Tutorial && sceneType <= TYPE_SCENE::GameCrazy && sceneType != TYPE_SCENE::Title;
}

}  // namespace

std::string AssetBundleSettings::GetBundleName(const std::string& name) {
    auto& bundleNameCache = engine::PerSession<BundleNameCache>();
    if (bundleNameCache.Has(name)) return bundleNameCache.Get(name);
    return bundleNameCache.Add(name, BundleAmong(ChapterKits, name));
}

std::string AssetBundleSettings::GetUnitBundleName(const std::string& name) {
    return BundleAmong(UnitKits, name);
}

std::string AssetBundleSettings::GetCarBundleName(int mid) {
    return CarKit.Bundle(mid);
}

std::string AssetBundleSettings::GetPetBundleName(int mid) {
    return PetKit.Bundle(mid);
}

bool AssetBundleSettings::IsDownloadNeeded(const std::string& name) const {
    auto found = std::ranges::find(bundleSettings, name, &BundleSetting::bundleName);
    return found != bundleSettings.end() && found->download;
}

std::vector<std::string> AssetBundleSettings::GetBundles(TYPE_SCENE sceneType) const {
    std::vector<std::string> names;
    for (const BundleSetting& setting : bundleSettings) {
        if (BundleSceneUtil::Has(setting.scenes, FlagOf(sceneType))) names.push_back(setting.bundleName);
    }
    if (ShowsUnits(sceneType) && G.ME) {
        if (G.ME->car()) names.push_back(GetCarBundleName(G.ME->car()->mid));
        if (G.ME->pet()) names.push_back(GetPetBundleName(G.ME->pet()->mid));
    }
    if (sceneType == TYPE_SCENE::GameAdventure && G.chapterId > 0) {
        const int bundle = TableStage::instance().GetChapterInfo(G.chapterId).bundle;
        for (const Kit& kit : ChapterKits) names.push_back(kit.Bundle(bundle == 0 ? G.chapterId : bundle));
    }
    return names;
}
