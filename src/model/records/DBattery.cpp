/*
 * Updates the key counters and the free-run passes, kept in two maps by kind. A kind that the
 * account's JSON leaves out keeps its former values.
 */
#include "model/records/DBattery.h"

using namespace Reading;

void DBattery::UpdateByJson(const Dict& json) {
    auto update = [&](const Dict& from, std::string_view key, bool isFT, TYPE_BATTERY kind) {
        if (from.Has(key)) UpdateInfo(isFT, kind, Section(from, key));
    };
    update(json, "key1", false, normal);
    update(json, "key2", false, crazy);
    update(json, "key3", false, race);

    Dict regen = Section(json, "regen");  // by reward number, from `key1FT` to `keysFT`
    update(regen, "7", true, normal);
    update(regen, "8", true, crazy);
    update(regen, "9", true, race);
    update(regen, "10", true, all);
    ready = true;
}

void DBattery::UpdateByJson(std::span<const int> capacities) {
    // The map is walked in the order of the enum's values, so the capacities must come in that
    // order too. Too few of them throw, after the earlier kinds have been set; surplus ones are
    // ignored.
    size_t next = 0;
    for (auto& [kind, keys] : infoList) {
        if (next == capacities.size()) throw engine::FormatError("a kind of key has no capacity");
        keys.max = capacities[next++];
    }
}

void DBattery::UpdateInfo(bool isFT, TYPE_BATTERY kind, const Dict& json) {
    (isFT ? ftInfoList : infoList).at(kind).UpdateByJson(json);
}
