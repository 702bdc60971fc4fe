/*
 * Turns the server's list of cars or pets into sorted scroll records and keeps their owned marks
 * up to date. Init asks the subclass for the records through GetItemDataList, and both subclasses
 * build them with SortedRecords. After that, lookups by pid, owned marks and counts all work on
 * itemDataList. Taps arrive as events, whose type the subclass chose in its constructor, so the
 * car list and the pet list do not answer each other's taps.
 */
#include "panels/shop/units/UnitShopList.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "panels/shop/units/ItemShopUnit.h"
#include "storage/tables/Tables.h"

#include <algorithm>

namespace {

// Throws std::bad_cast when the record is not a shop unit's.
ItemShopUnit::UnitData& UnitOf(const ScrollViewBase::Data& record) {
    return dynamic_cast<ItemShopUnit::UnitData&>(*record);
}

/// A record's id is its place in the list.
template <class Product, class Record>
ScrollViewBase::DataList SortedRecords(const List& json, auto& table) {
    std::vector<Product> products;
    for (const Value& each : json) products.emplace_back(each.AsDict());
    table.InjectInfo(products);
    // Stable, so products with the same order stay as the server sent them.
    std::ranges::stable_sort(products, {}, [](const Product& product) { return product.card.order; });

    ScrollViewBase::DataList records;
    // The size is read before the record goes in, so the ids run 0, 1, 2 and match the indexes.
    for (const Product& product : products) records.push_back(std::make_shared<Record>(std::ssize(records), product));
    return records;
}

}  // namespace

void UnitShopList::Init(const List& jsonInfo, int centerPid, Delegate<void(ScrollViewItemBase&)> onFocus) {
    const DataList records = GetItemDataList(jsonInfo);
    // Set before the base Init, so that a focus reported from inside it already reaches this
    // callback.
    onFocusItem = std::move(onFocus);
    ScrollViewBase::Init(itemTemplate_, records, GetDataIndexAboutPid(centerPid, records), /*itemScaleAct=*/true);
}

int UnitShopList::GetDataIndexAboutPid(int pid, const DataList& records) {
    const auto found = std::ranges::find(records, pid, [](const Data& record) { return UnitOf(record).card().pid; });
    return found == records.end() ? -1 : found - records.begin();
}

void UnitShopList::OnCreated() {
    G.ED->AddEventListener(clickEvent_, this, &UnitShopList::OnClickItem);
}

void UnitShopList::MarkOwned(int pid) {
    const int index = GetDataIndexAboutPid(pid, itemDataList);
    if (index < 0) return;
    // The record is changed in place, and the list is then handed over again so that the rows can
    // show it.
    UnitOf(itemDataList[index]).offer().has = true;
    SetDataList(itemDataList);
}

int UnitShopList::ownedCount() const {
    return std::ranges::count_if(itemDataList, [](const Data& record) { return UnitOf(record).offer().has; });
}

void UnitShopList::OnClickItem(const EUIEvent& event) {
    // The event's id serves as an index here, which holds because SortedRecords numbers the
    // records by place.
    CenterOn(event.id);
}

ScrollViewBase::DataList PlimboShopList::GetItemDataList(const List& json) const {
    return SortedRecords<DProdCar, ItemShopCar::Data>(json, TableCar::instance());
}

void PlimboShopList::UpdatePlimboByGatcha(const Dict& json) {
    // The product is built only to read its pid. The record in the list keeps its own data, apart
    // from the owned mark.
    MarkOwned(DProdCar(json).card.pid);
}

ScrollViewBase::DataList PetShopList::GetItemDataList(const List& json) const {
    return SortedRecords<DProdPet, ItemShopPet::Data>(json, TablePet::instance());
}

void PetShopList::UpdatePetByGatcha(const Dict& json) {
    MarkOwned(DProdPet(json).card.pid);
}
