/*
 * Keeps the signed-in player's account. An update runs the base's reading, passes stars, name and
 * picture on, then adds new units to the owned lists, and only then sets the chosen car and pet,
 * because their collection level is counted from those lists. Items, tickets and pots are each
 * replaced whole when the reply has them and kept otherwise. The car and pet sides share the
 * templates below, which tell units apart by product id alone.
 */
#include "model/records/DUserMe.h"

#include "core/collections/DictionaryExtensions.h"
#include "engine/base/Text.h"
#include "model/G.h"
#include "model/records/DBadge.h"
#include "model/records/Reading.h"
#include "model/settings/UserStorage.h"
#include "services/social/SocialControlBridge.h"
#include "storage/tables/Tables.h"

using namespace Reading;

namespace {

// Cars and pets are kept alike, each with its own table.
template <class Unit>
auto& TableOf() {
    return std::conditional_t<std::same_as<Unit, DCar>, TableCar, TablePet>::instance();
}

template <class Unit>
bool Owns(const std::vector<Unit>& owned, int pid) {
    return std::ranges::find(owned, pid, &Unit::pid) != owned.end();
}

template <class Unit>
void AddNew(std::vector<Unit>& owned, const List& pids) {
    size_t before = owned.size();
    for (const Value& each : pids) {
        // The search includes units added in this loop, so a repeated id is added once. They go in
        // with the id only; the table fills the list in one go below.
        if (int pid = each.AsInt(); !Owns(owned, pid)) owned.emplace_back(pid, false);
    }
    if (owned.size() > before) TableOf<Unit>().InjectInfo(owned);
}

template <class Unit>
void Replace(std::vector<Unit>& owned, const List& list, bool inject) {
    // Unlike `AddNew`, this forgets units that the list does not name, and it does not look for
    // duplicates.
    owned.clear();
    for (const Value& each : list) owned.emplace_back(each.AsText(), false);
    if (inject) TableOf<Unit>().InjectInfo(owned);
}

template <class Unit>
int CollectionLevel(const std::vector<Unit>& owned, int group) {
    const RowCollection* collection = TableOf<Unit>().GetCollection(group);
    // An unknown group, such as that of a unit without a collection, counts as level 0.
    if (!collection) return 0;
    return static_cast<int>(std::ranges::count_if(collection->units, [&](int pid) { return Owns(owned, pid); }));
}

/// Complete, and with their prize not yet among the owned units.
template <class Unit>
int CollectionsToClaim(const std::vector<Unit>& owned) {
    struct Tally {
        int units = 0;
        bool claimed = false;
    };
    std::map<int, Tally> groups;
    for (const Unit& unit : owned) {
        // Units without a collection have group 0 and are not tallied.
        if (unit.group < 1) continue;
        ++groups[unit.group].units;
        groups[unit.group].claimed |= unit.isReward;
    }

    int ready = 0;
    for (const auto& [group, tally] : groups) {
        const RowCollection* collection = TableOf<Unit>().GetCollection(group);
        // With `cond` 3, three owned units of a group make one claim; once the prize unit is among
        // them, the group no longer counts.
        if (collection && !tally.claimed && tally.units >= collection->cond) ++ready;
    }
    return ready;
}

/// The unit of that product id, without asking the database again for the one that is chosen already.
template <class Unit>
Unit Choice(const CheckedPtr<Unit>& chosen, int pid) {
    // The copy keeps the data already injected; another id is looked up in the table at once.
    return chosen && chosen->pid == pid ? *chosen : Unit(pid, true);
}

TYPE_REWARD RewardType(const std::string& numberOrName) {
    // A key may be a number or a member's name; the number is tried first, and a key that is
    // neither throws.
    if (auto number = engine::ParseInt(numberOrName)) return TYPE_REWARD{*number};
    if (auto member = engine::ParseEnum<TYPE_REWARD>(numberOrName)) return *member;
    throw engine::FormatError(fmt::format("\"{}\" is not a kind of reward", numberOrName));
}

std::map<TYPE_REWARD, int> Counts(const Dict& json) {
    std::map<TYPE_REWARD, int> counts;
    for (const auto& [type, count] : json) counts[RewardType(type)] = count.AsInt();
    return counts;
}

std::map<TYPE_REWARD, int> TicketCounts(const Dict& regen) {
    Dict counts;
    for (const auto& [type, counter] : regen) {
        // A counter that is no dictionary or has no `cnt` is left out, so its kind has no ticket
        // entry at all.
        if (DictOf(counter).Has("cnt")) counts.Set(type, counter.AsDict()["cnt"]);
    }
    return Counts(counts);
}

}  // namespace

void DUserMe::UpdateByJson(const Dict& json) {
    // Must run first: the lines below pass on the stars, name and picture that it reads.
    DUser::UpdateByJson(json);
    SocialControlBridge::SetScore(LeaderboardType::StarTotalNum, totalStar);
    UserStorage::User::name.Set(name);
    UserStorage::User::faceUrl.Set(faceRemoteUrl);

    if (json.Has("cars")) {
        AddNew(purchasedCarList, json["cars"].AsList());
        // Counted after the new units have their data, since the tally needs their group and prize
        // mark.
        G.BADGE->carCollection = CollectionsToClaim(purchasedCarList);
    }
    if (json.Has("pets")) {
        AddNew(purchasedPetList, json["pets"].AsList());
        G.BADGE->petCollection = CollectionsToClaim(purchasedPetList);
    }

    // The account names its units by product id, which the base has just taken for model numbers.
    if (json.Has("car")) {
        SetCar(Choice(carInfo, json["car"].AsInt()));
        // Needed even after `SetCar`, which returns early for an unchanged car. With pid 1005 and
        // mid 12, the base has set `carMid` to 1005, and this puts 12 back.
        carMid = carInfo->mid;
    }
    if (json.Has("pet")) {
        SetPet(Choice(petInfo, json["pet"].AsInt()));
        petMid = petInfo->mid;
    }

    if (json.Has("item")) items = Counts(json["item"].AsDict());
    if (json.Has("regen")) tickets = TicketCounts(json["regen"].AsDict());
    if (json.Has("pot")) pots = Counts(json["pot"].AsDict());
}

void DUserMe::SetCar(const DCar& car) {
    // The same id again keeps the present copy, level and skill, even if the given car differs in
    // other fields.
    if (carInfo && carInfo->pid == car.pid) return;
    carInfo = MakeChecked<DCar>(car);
    carMid = car.mid;
    // The level comes first because the skill is looked up by it.
    plimboCollectionLevel = GetPlimboCollectionLevel(car.group);
    plimboCollectionSkill = TableCar::instance().GetCollectionSkill(car.group, plimboCollectionLevel);
}

void DUserMe::SetPet(const DPet& pet) {
    if (petInfo && petInfo->pid == pet.pid) return;
    petInfo = MakeChecked<DPet>(pet);
    petMid = pet.mid;
    petCollectionLevel = GetPetCollectionLevel(pet.group);
    petCollectionSkill = TablePet::instance().GetCollectionSkill(pet.group, petCollectionLevel);
}

int DUserMe::GetPlimboCollectionLevel(int group) const {
    return CollectionLevel(purchasedCarList, group);
}

int DUserMe::GetPetCollectionLevel(int group) const {
    return CollectionLevel(purchasedPetList, group);
}

int DUserMe::GetItemCount(TYPE_REWARD type) const {
    // Items are asked first, then tickets, then 0 is the answer. An item entry of 0 therefore
    // hides a ticket count.
    return DictionaryExtensions::Get(items, type, DictionaryExtensions::Get(tickets, type, 0));
}

int DUserMe::GetPotCount(TYPE_REWARD type) const {
    return DictionaryExtensions::Get(pots, type, 0);
}

void DUserMe::AddPurchasedCar(const DCar& car) {
    // The copy that is already in the list stays as it is.
    if (!Owns(purchasedCarList, car.pid)) purchasedCarList.push_back(car);
}

void DUserMe::AddPurchasedPet(const DPet& pet) {
    if (!Owns(purchasedPetList, pet.pid)) purchasedPetList.push_back(pet);
}

void DUserMe::UpdatePurchasedCar(const List& list, bool inject) {
    // Without `inject` the units hold only what their text gave them, so names, groups and grades
    // keep their defaults.
    Replace(purchasedCarList, list, inject);
}

void DUserMe::UpdatePurchasedPet(const List& list, bool inject) {
    Replace(purchasedPetList, list, inject);
}
