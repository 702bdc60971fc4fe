/*
 * Fills the shop records from replies, from table rows or from the price table. Products read the
 * common fields in DProd and add their own on top; cars and pets share ReadOffer instead. Boosters
 * take everything from the global price table and player, which must be there first.
 */
#include "model/records/DProd.h"

#include "core/text/Localization2.h"
#include "model/G.h"
#include "model/records/DPrice.h"
#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "services/store/IAPControl.h"
#include "storage/tables/Tables.h"

using namespace Reading;

namespace {

void ReadOffer(const Dict& json, bool has, DProdUnit& offer) {
    // Either source is enough: the caller's knowledge or the reply's own flag.
    offer.has = has || ReadOr(json, "has", false);
    offer.price = ReadOr(json, "price", 0);
    // Single cars and pets are priced in coins, whatever the reply says.
    offer.moneyType = TYPE_MONEY::coin;
}

}  // namespace

void DProd::Init(const Dict& json) {
    Require(json, "id", id);
    Require(json, "mt", moneyType);
    price = ReadOr(json, "price", 1);
    amount = ReadOr(json, "amount", 1);
}

void DProd::Init(std::string_view jsonText) {
    Init(ParseDict(jsonText));
}

void DProdShown::Init(const Dict& json) {
    DProd::Init(json);
    Require(json, "icon", icon);
    name = Localization2::Get(json["name"].AsText());
    desc = Localization2::Get(json["desc"].AsText());
}

void DProdCube::Init(const Dict& json) {
    DProdShown::Init(json);
    // The store is asked by "sid", not by the product code in `id`.
    formattedPrice = Zelkin::IAPControl::GetLocalizedPrice(json["sid"].AsText());
}

// From a table row there is no offer: the price stays 0 and the currency free.
DProdCar::DProdCar(const RowCardCar& row, bool has) : DProdUnit{.has = has}, card(row.pid, false) {}

void DProdCar::Init(const Dict& json, bool has) {
    card = DCar(json, false);
    ReadOffer(json, has, *this);
}

DProdPet::DProdPet(const RowCardPet& row, bool has) : DProdUnit{.has = has}, card(row.pid, false) {}

void DProdPet::Init(const Dict& json, bool has) {
    card = DPet(json, false);
    ReadOffer(json, has, *this);
    locked = ReadOr(json, "locked", false);
}

DProdItemBoost::DProdItemBoost(TYPE_REWARD type) : id(static_cast<int>(type)), type(type) {
    const DPrice* entry = G.PRICE->GetBoosterPrice(type);
    // Thrown before the entry is read, as the table gives null for other types.
    if (!entry) throw std::invalid_argument(engine::EnumName(type) + " is not a booster");
    moneyType = entry->type;
    price = entry->price;
    count = G.ME->GetItemCount(type);
}
