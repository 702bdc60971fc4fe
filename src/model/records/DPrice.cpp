/*
 * Parses prices from their short text form and keeps the table of them current. The shops and
 * panels ask the table by kind of key or booster.
 */
#include "model/records/DPrice.h"

#include "model/records/Reading.h"

using namespace Reading;

void DPrice::Update(std::string_view text) {
    List pieces = Pieces(text);
    // The currency comes first, the amount second.
    Take(pieces[0], type);
    Take(pieces[1], price);
}

void DPriceTable::UpdateByJson(const Dict& json) {
    auto update = [&](std::string_view key, DPrice& price) {
        // A price that the reply leaves out keeps its former value, so a partial reply is enough.
        if (json.Has(key)) price.Update(json[key].AsText());
    };
    update("cube", cube);
    update("key1", key1);
    update("key2", key2);
    update("key3", key3);
    update("booster1", booster1);
    update("booster2", booster2);
    update("booster3", booster3);
    update("retryRevive", retryRevive);
    update("retryCrazy", retryCrazy);
    // The keys count from 0, as the array does: "retryRevive0" is the first revive.
    update("retryRevive0", retryRevives[0]);
    update("retryRevive1", retryRevives[1]);
    update("retryRevive2", retryRevives[2]);
}

// The pointer leads into this table, so it must not outlive it, and it shows later updates.
const DPrice* DPriceTable::GetKeyPrice(TYPE_BATTERY kind) const {
    switch (kind) {
        case TYPE_BATTERY::normal: return &key1;
        case TYPE_BATTERY::crazy: return &key2;
        case TYPE_BATTERY::race: return &key3;
        default: return nullptr;
    }
}

const DPrice* DPriceTable::GetBoosterPrice(TYPE_REWARD kind) const {
    switch (kind) {
        case TYPE_REWARD::booster1: return &booster1;
        case TYPE_REWARD::booster2: return &booster2;
        case TYPE_REWARD::booster3: return &booster3;
        default: return nullptr;
    }
}
