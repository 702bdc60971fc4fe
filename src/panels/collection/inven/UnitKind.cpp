/*
 * Fills the two constant records through which the collection panel and its lists treat cars and
 * pets alike. Function templates, stamped out once for each kind, supply the tables, the members
 * and the counts of what is owned. Ownership and the unit in use are read from G.ME at the moment
 * of the call, so G.ME must be set before those entries are used.
 */
#include "panels/collection/inven/UnitKind.h"

#include "constants/TemplateUtil.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DUserMe.h"
#include "model/settings/UserStorage.h"
#include "storage/tables/Tables.h"

#include <algorithm>

namespace {

// Gives both tables' singletons one function type, returning the base UnitTable, so that either
// fits the `table` pointer.
template <class Table>
const UnitTable& Instance() {
    return Table::instance();
}

// An unknown group gives an empty list. Units with equal order keep the sequence that the
// collection lists them in.
template <class Record, class Table>
std::vector<UnitKind::Unit> Members(int group) {
    std::vector<Record> records;
    if (const RowCollection* collection = Table::instance().GetCollection(group)) {
        for (const int pid : collection->units) records.emplace_back(pid, false);
    }
    // The records hold no more than a pid and a flag so far, so the table's info goes in before
    // the sort reads `order`.
    Table::instance().InjectInfo(records);
    std::ranges::stable_sort(records, {}, &DUnit::order);

    std::vector<UnitKind::Unit> members;
    // Each unit is made as its full DCar or DPet, which is what makes the downcasts in `use` and
    // `ownSkillIcon` valid.
    for (Record& record : records) members.push_back(std::make_shared<Record>(std::move(record)));
    return members;
}

template <auto owned>
bool Owns(int pid) {
    return std::ranges::count((*G.ME).*owned, pid, &DUnit::pid) > 0;
}

template <auto owned>
int OwnedCount() {
    return std::ssize((*G.ME).*owned);
}

// The cast is unchecked, so the unit must be a DCar. The record changes before the event goes out,
// because listeners such as the group tabs read the unit in use again.
void UseCar(const DUnit& car) {
    G.ME->SetCar(static_cast<const DCar&>(car));
    G.DispatchEvent(EventCreator::ChangeMyPlimboOnUI());
}

void UsePet(const DUnit& pet) {
    G.ME->SetPet(static_cast<const DPet&>(pet));
    G.DispatchEvent(EventCreator::ChangeMyPetOnUI());
}

}  // namespace

// The kinds refer to each other. Binding `other` needs just the address of `pets`, so it works
// although that is defined further down.
constinit const UnitKind UnitKind::cars{
    .cpeType = 1,
    .rewardType = TYPE_REWARD::car,
    .popup = TYPE_POPUP::invenPlimbo,
    .other = pets,
    .choosingGuide = TG::TUTO_FLOW::guideMyPlimbo,
    .collectionGuide = TG::TUTO_FLOW::guidePlimboCollection,
    .groupTemplate = "Scene/PanelItems/InvenGroupListItemPlimbo",
    .rowTemplate = "Scene/PanelItems/InvenGroupDetailListItemPlimbo",
    .pictureFolder = "image/car",
    .unitPicture = TemplateUtil::GetCarImg,
    .groupPicture = TemplateUtil::GetCollectionCarImg,
    .table = Instance<TableCar>,
    .members = Members<DCar, TableCar>,
    .ownSkillIcon = [](const DUnit& car) { return static_cast<const DCar&>(car).abIcon; },
    .owns = Owns<&DUserMe::purchasedCarList>,
    .ownedCount = OwnedCount<&DUserMe::purchasedCarList>,
    .isNew = UserStorage::HasKey_NewCars,
    .removeNew = UserStorage::DelKey_NewCars,
    .inUse = []() -> const DUnit& { return *G.ME->car(); },
    .use = UseCar,
};

constinit const UnitKind UnitKind::pets{
    .cpeType = 2,
    .rewardType = TYPE_REWARD::pet,
    .popup = TYPE_POPUP::invenPet,
    .other = cars,
    .choosingGuide = TG::TUTO_FLOW::guideMyPet,
    .collectionGuide = TG::TUTO_FLOW::guidePlimpetCollection,
    .groupTemplate = "Scene/PanelItems/InvenGroupListItemPet",
    .rowTemplate = "Scene/PanelItems/InvenGroupDetailListItemPet",
    .pictureFolder = "image/pet",
    .unitPicture = TemplateUtil::GetPetImg,
    .groupPicture = TemplateUtil::GetCollectionPetImg,
    .table = Instance<TablePet>,
    .members = Members<DPet, TablePet>,
    .ownSkillIcon = [](const DUnit&) { return std::string(); },
    .owns = Owns<&DUserMe::purchasedPetList>,
    .ownedCount = OwnedCount<&DUserMe::purchasedPetList>,
    .isNew = UserStorage::HasKey_NewPets,
    .removeNew = UserStorage::DelKey_NewPets,
    .inUse = []() -> const DUnit& { return *G.ME->pet(); },
    .use = UsePet,
};

// With five units of which two are owned this gives 2; an unknown group gives 0.
int UnitKind::Level(int group) const {
    const RowCollection* collection = table().GetCollection(group);
    return collection ? static_cast<int>(std::ranges::count_if(collection->units, owns)) : 0;
}
