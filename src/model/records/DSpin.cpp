/*
 * Reads the two spin counters of an account into one battery record: the free spins first, the ad
 * spins only once no free ones are left.
 */
#include "model/records/DSpin.h"

using namespace Reading;

void DSpin::UpdateByJson(const Dict& json) {
    constexpr std::string_view freeSpins = "11", adSpins = "12";  // `spin1D` and `spin4H`
    ready = true;
    Dict regen = Section(json, "regen");

    if (regen.Has(freeSpins)) {
        Dict spins = Section(regen, freeSpins);
        Require(spins, "cnt", info.count);
        Require(spins, "rem", info.remain);
        info.updated = Countdown::Stamp();
        moneyType = TYPE_MONEY::free;
    }
    if (regen.Has(adSpins)) {
        Dict spins = Section(regen, adSpins);
        Require(spins, "rem", info.remainAd);
        // With 2 free spins the ad count is not taken; with 0 free and 3 ad spins, `count` becomes
        // 3.
        if (info.count > 0) return;
        Require(spins, "cnt", info.count);
        moneyType = TYPE_MONEY::ad;
    }
}
