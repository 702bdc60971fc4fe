/*
 * Builds an offer from the server's JSON, finds which of its cars and pets the player already has,
 * and sends the purchase. The constructor fills the fields that the other methods read, while G.ME
 * is consulted afresh on each overlap check. Buy passes success to the caller's callback and
 * handles a refusal itself.
 */
#include "panels/shop/packs/EventShopProduct.h"

#include "core/text/Localization2.h"
#include "model/DRequestParam.h"
#include "model/G.h"
#include "model/records/DUserMe.h"
#include "model/records/Reading.h"
#include "panels/shop/purchase/Purchases.h"
#include "server/GSApi.h"
#include "storage/EncryptedPrefs.h"

EventShopProduct::EventShopProduct(int index, const Dict& json) : DataBase(index) {
    using namespace Reading;
    Require(json, "mt", moneyType);
    Require(json, "id", id);
    Read(json, "sid", sid);
    productType = json["slot"].AsInt() == 1 ? ProductType::RandomBox : ProductType::Package;
    name = Localization2::Get(json["name"].AsText());
    Require(json, "price", price);
    if (productType == ProductType::RandomBox) {
        // "300|60" means 300 seconds to the next free box and 60 to the next video. Both pieces
        // are read by index, so the text needs both; a package skips this and keeps 0.
        const List seconds = Pieces(json["remain"].AsText(), "|");
        remainFree = seconds[0].AsInt();
        remainAd = seconds[1].AsInt();
    }
    Read(json, "img", imgUrl);
    Read(json, "packages", rewardList);
    Read(json, "lock", block);
}

DPrice EventShopProduct::cost() const {
    DPrice cost;
    cost.type = moneyType;
    cost.price = price;
    return cost;
}

std::vector<DReward> EventShopProduct::GetOverlapProductInfo() const {
    std::vector<DReward> owned;
    const auto addOwned = [&](TYPE_REWARD type, const auto& units) {
        for (const DReward& reward : rewardList) {
            // The count serves as a yes or no, so owning several units of one pid still lists the
            // reward once.
            if (reward.type == type && std::ranges::count(units, reward.param, &DUnit::pid)) owned.push_back(reward);
        }
    };
    addOwned(TYPE_REWARD::car, G.ME->purchasedCarList);
    addOwned(TYPE_REWARD::pet, G.ME->purchasedPetList);
    return owned;
}

void EventShopProduct::Buy(Action onBought) const {
    DRequestParam rp;
    rp.Add("pcode", id);
    if (moneyType != TYPE_MONEY::cash) {
        // These offers take turns. The server noted which one it listed.
        const std::string listed = productType == ProductType::RandomBox ? "_API_CACHE_FREE" : "_API_CACHE_BUBE";
        // -1 goes out when no key has been stored.
        rp.Add("dKey", Zelkin::EncryptedPrefs::GetInt(listed + "_DK", -1));
        rp.Add("mKey", Zelkin::EncryptedPrefs::GetInt(listed + "_MK", -1));
    }
    GSApi::impl().BuyEvent(
        rp, [onBought](const Dict&) { onBought(); }, [](TYPE_ERROR_MSG) { Purchases::ShowError(); });
}
