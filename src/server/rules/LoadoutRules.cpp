#include "server/rules/LoadoutRules.h"

#include "core/collections/ArrayExtensions.h"
#include "server/balance/Basics.h"
#include "server/balance/Units.h"
#include "server/rules/Paying.h"

namespace LoadoutRules {
namespace {

constexpr size_t BoosterCount = Balance::TYPE_REWARD_BOOSTERS.size();

bool IsChosen(std::string_view boost, size_t booster) {
    return booster < boost.size() && boost[booster] == '1';
}

bool PayForBooster(UAccountData& account, size_t booster) {
    return Paying::UseItemOrPay(account, Balance::TYPE_REWARD_BOOSTERS[booster], TYPE_MONEY::coin,
                                Balance::PROD_BOOSTERS_PRICE[booster]);
}

Units Selected(const ServerRequest& request) {
    return {request.account().car, request.account().pet};
}

/// At least 1: a unit can be selected without being owned.
int Level(const std::vector<int>& group, int unitId, const std::vector<int>& owned, bool isEditorPlay) {
    if (isEditorPlay) return std::max(1, ArrayExtensions::IndexOf(group, unitId) + 1);
    return std::max(1, Balance::CountOwned(group, owned));
}

void AddSkills(Dict& info, std::string_view prefix, const CUnitSkillSet& skills, bool all) {
    if (skills.count > 0) info.Set(fmt::format("{}1", prefix), skills.sab1.ToJson(all));
    if (skills.count > 1) info.Set(fmt::format("{}2", prefix), skills.sab2.ToJson(all));
}

}  // namespace

bool CanStart(const ServerRequest& request, std::string_view boost, std::optional<Units> editorPlay) {
    const auto [car, pet] = editorPlay.value_or(Selected(request));
    return (boost.empty() || boost.size() >= BoosterCount) && request.tables.CAR_STATS.contains(car) &&
           request.tables.PET_STATS.contains(pet);
}

void Equip(ServerRequest& request, std::string_view boost, Dict& reply, std::optional<Units> editorPlay) {
    const auto [car, pet] = editorPlay.value_or(Selected(request));
    const std::string paidFor = CheckBoost(request.account(), boost);
    reply.Set("boost", paidFor);
    reply.Set("car", GetCarInfo(request, car, paidFor, editorPlay.has_value()));
    reply.Set("pet", GetPetInfo(request, pet, editorPlay.has_value()));
    reply.Set("ss", request.tables.SCORE_DATA_JSON);
    reply.Set("fs", request.tables.FIELD_ITEM_DATA_JSON);
}

std::string CheckBoost(UAccountData& account, std::string_view boost) {
    std::string paidFor;
    for (size_t booster = 0; booster < BoosterCount; ++booster) {
        paidFor += IsChosen(boost, booster) && PayForBooster(account, booster) ? '1' : '0';
    }
    return paidFor;
}

Dict GetCarInfo(const ServerRequest& request, int carId, std::string_view boost, bool isEditorPlay) {
    const CCarStat& stat = request.tables.CAR_STATS.at(carId);
    Dict info = stat.ToJson();
    for (size_t booster = 0; booster < BoosterCount; ++booster) {
        info.Set(fmt::format("ub{}", booster + 1), IsChosen(boost, booster) ? 1 : 0);
    }
    if (Balance::CAR_SKILLS().contains(carId)) AddSkills(info, "ab", Balance::CAR_SKILLS().at(carId), true);
    if (!Balance::CAR_GROUPS().contains(stat.group)) return info;

    const int level = Level(Balance::CAR_GROUPS_ORDERED().at(stat.group), carId, request.account().cars, isEditorPlay);
    AddSkills(info, "sab", Balance::CAR_GROUP_SKILLS().at(stat.group).at(level - 1), false);
    return info;
}

Dict GetPetInfo(const ServerRequest& request, int petId, bool isEditorPlay) {
    const CPetStat& stat = request.tables.PET_STATS.at(petId);
    Dict info = stat.ToJson();
    if (!Balance::PET_GROUPS().contains(stat.group)) return info;

    const int level = Level(Balance::PET_GROUPS_ORDERED().at(stat.group), petId, request.account().pets, isEditorPlay);
    info.Set("sab1", Balance::PET_GROUP_SKILLS().at(stat.group).at(level - 1).ToJson(false));
    return info;
}

}  // namespace LoadoutRules
