#include "constants/TemplateUtil.h"

#include "constants/Constants.h"
#include "core/collections/LRUCache.h"
#include "core/numbers/MathUtil.h"
#include "engine/base/Session.h"
#include "model/settings/UserStorage.h"

#include <fmt/core.h>

#include <cctype>

namespace TemplateUtil {
namespace {

struct KitFolder {
    std::string_view prefix, folder;
};

// The first that fits holds.
constexpr KitFolder KitFolders[] = {
    {"PI_Coin", "GameKit/Items/"},
    {"PI_Score", "GameKit/Items/"},
    {"PI_Battery", "GameKit/Items/"},
    {"PI_Item", "GameKit/Items/"},
    {"PG_CoinSet", "GameKit/ItemsCoinSets/"},
    {"PG_ScItemSet", "GameKit/ItemsScoreSets/"},
    {"G_NpcSign", "GameKit/Gizmos/"},
    {"PO_", "GameKit/Obstacle/"},
    {"GM_", "GameKit/GimmickEffect/"},
    {"GR_", "GameKit/GimmickRoad/"},
    {"P_Sign_", "GameKit/Signs/"},
    {"PF_Shadow", "GameKit/Shadows/"},
    {"P_BlockA", "WorldKit/BlockA/"},
    {"P_BlockB", "WorldKit/BlockB/"},
    {"P_BlockC", "WorldKit/BlockC/"},
    {"P_BlockD", "WorldKit/BlockD/"},
    {"P_BlockE", "WorldKit/BlockE/"},
    {"P_BlockF", "WorldKit/BlockF/"},
    {"P_SolidA", "WorldKit/SolidA/"},
    {"P_Road_Moving_", "WorldKit/RoadMoving/"},
    {"P_Road_", "WorldKit/Road/"},
    {"P_SM_", "AreaKit/StageMapSets/"},
    {"PF_NTree", "AreaKit/Trees/"},
    {"P_a00", "AreaKit/Common/"},
};

const std::map<TYPE_ITEM, std::string_view>& FieldItems() {
    using enum TYPE_ITEM;
    static const std::map<TYPE_ITEM, std::string_view> names{
        {fever, "ItemFever"},
        {shield, "ItemShield"},
        {score2x, "ItemScore2X"},
        {magnet, "ItemMagnet"},
        {giant, "ItemGiant"},
        {randomBooster, "ItemBoosterBox"},
        {randomEnergy, "ItemRandomBox"},
        {score, "Score"},
        {battery, "Battery"},
        {coin, "Coin"},
        {batteryBig, "Battery_Big"},
        {coinBig, "Coin_Big"},
    };
    return names;
}

struct TemplateNameCache : LRUCache<std::string, std::string> {
    TemplateNameCache() : LRUCache(150) {}
};

std::string UnitModel(std::string_view unit, int id, TYPE_CP_MODEL type) {
    constexpr std::string_view uses[] = {"UL", "UP", "GA", "GG"};
    const auto use = static_cast<size_t>(type);
    return use < std::size(uses) ? fmt::format("PU_{}_{}{:03}", uses[use], unit, id) : "";
}

// For templates that are named after a member: `turnCW` is "TurnCW". 0 is none in each of these enumerations.
template <engine::NamedEnum Kind>
std::string NamedAfter(const std::string& stem, Kind kind) {
    std::string name = engine::EnumName(kind);
    if (kind == Kind{} || !engine::ParseEnum<Kind>(name)) return "";
    name[0] = static_cast<char>(std::toupper(name[0]));
    return stem + name;
}

std::string ResolveStageTemplate(const std::string& name) {
    using namespace Constants;
    if (REGEX_AREA_KIT.IsMatch(name) || REGEX_WORLD_KIT.IsMatch(name) || REGEX_GAME_KIT.IsMatch(name)) return name;
    for (const auto& [prefix, folder] : KitFolders) {
        if (name.starts_with(prefix)) return std::string(folder) + name;
    }
    return "";
}

}  // namespace

std::string GetCarModel(int id, TYPE_CP_MODEL type) {
    return UnitModel("Car", id, type);
}

std::string GetPetModel(int id, TYPE_CP_MODEL type) {
    return UnitModel("Pet", id, type);
}

std::string GetCarImg(int id) {
    return fmt::format("car{:04}", id);
}

std::string GetPetImg(int id) {
    return fmt::format("pet{:04}", id);
}

std::string GetCollectionCarImg(int group) {
    return fmt::format("tab_car{:04}", group);
}

std::string GetCollectionPetImg(int group) {
    return fmt::format("tab_pet{:04}", group);
}

std::string GetCarDefaultProfileImg(int id) {
    return fmt::format("prof_car{:04}", id);
}

std::string GetAdventureWorldImg(int id) {
    return fmt::format("tag_chapter_{}", id);
}

std::string GetCrazyWorldImg(int id) {
    return fmt::format("tag_crazy_{}", id);
}

std::string GetAdventureWorldIcon(int id) {
    return fmt::format("PL_Adventure_Icon_{}", id);
}

std::string GetCrazyWorldIcon(int id) {
    return fmt::format("PL_Crazy_Icon_{}", id);
}

std::string GetScoreLevelIcon(int level) {
    return fmt::format("Images/ImgFruit/Fruit_{:03}", level);
}

std::string GetMissionIcon(int icon) {
    return fmt::format("Images/ImgMissionIcon/mission_{:04}", icon);
}

std::string GetStartCounter(bool isStart) {
    return isStart ? "Game/CounterStart" : "Game/CounterResume";
}

std::string GetDoor(int type) {
    return fmt::format("GameKit/Plimdoors/P_Plimdoor{:03}", type);
}

std::string GetBullet(int id) {
    return fmt::format("GameKit/Bullets/P_Bullet{:02}", id);
}

std::string GetMissile(int id) {
    return fmt::format("GameKit/Bullets/P_Missile{:02}", id);
}

std::string GetScoreItem(int idx) {
    return "GameKit/ItemsScoreModels/" + (idx == 0 ? "PIFS_Default" : fmt::format("P_Fruit{:03}", idx));
}

std::string GetItemShadow(int idx) {
    return fmt::format("GameKit/Shadows/PF_Shadow06_50_{}", idx);
}

std::string GetItemShadowBig(int) {
    return "GameKit/Shadows/PF_Shadow06_80_1";
}

std::string GetTutorialArrow(TYPE_TUTORIAL_ARROW type) {
    return NamedAfter("GameKit/Tutorial/P_TArrow_", type);
}

std::string GetCarVfx(TYPE_CAR_VFX type) {
    return NamedAfter("GameKit/Effect/P_VFX_Car_", type);
}

std::string GetWeatherEffect(TYPE_WEATHER type) {
    return SetQuality(NamedAfter("GameKit/Weather/PWS_Q1_", type));
}

std::string GetFieldItem(TYPE_ITEM type) {
    if (type == TYPE_ITEM::scoreBig) {
        return fmt::format("GameKit/Items/PI_Score_Big{:02}", Zelkin::MathUtil::RandomRange(1, 2));
    }
    auto found = FieldItems().find(type);
    return found == FieldItems().end() ? "" : fmt::format("GameKit/Items/PI_{}", found->second);
}

std::string SetQuality(const std::string& name) {
    const bool isLowest = UserStorage::Setting::gameQuality() == UserStorage::QUALITY_VERY_LOW;
    const std::string_view from = isLowest ? "_Q1_" : "_Q2_", to = isLowest ? "_Q2_" : "_Q1_";
    std::string variant = name;
    for (size_t at = 0; (at = variant.find(from, at)) != variant.npos; at += to.size()) {
        variant.replace(at, from.size(), to);
    }
    return variant;
}

std::string GetGameBg(const std::string& name) {
    return GetStageTemplatePath(SetQuality(name));
}

bool IsGroundTemplate(const std::string& name) {
    return Constants::REGEX_GROUND_TEMPLATE.IsMatch(name);
}

std::string GetStageTemplatePath(const std::string& name) {
    auto& templateNameCache = engine::PerSession<TemplateNameCache>();
    if (templateNameCache.Has(name)) return templateNameCache.Get(name);
    return templateNameCache.Add(name, ResolveStageTemplate(name));
}

}  // namespace TemplateUtil
