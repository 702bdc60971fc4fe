/*
 * Holds the balances the server tells and compares them with prices. Both kinds of price end in
 * the same check, which looks only at the balance of the price's own currency; a balance equal to
 * the price is enough.
 */
#include "model/records/DMoney.h"

#include "model/records/DPrice.h"
#include "model/records/DProd.h"
#include "model/records/Reading.h"

using namespace Reading;

namespace {

bool CanPay(const DMoney& wallet, TYPE_MONEY type, int price) {
    switch (type) {
        case TYPE_MONEY::coin: return wallet.coin >= price;
        case TYPE_MONEY::cube: return wallet.cube >= price;
        case TYPE_MONEY::bube: return wallet.bube >= price;
        default: return false;
    }
}

}  // namespace

void DMoney::UpdateByJson(const Dict& json) {
    Read(json, "coin", coin);
    Read(json, "bube", bube);
    Read(json, "cube", cube);
    // Counted on each call, even when the balances come out the same.
    ++updates;
}

bool DMoney::IsBuyable(const DPrice& price) const {
    return CanPay(*this, price.type, price.price);
}

bool DMoney::IsBuyable(const DProd& product) const {
    return CanPay(*this, product.moneyType, product.price);
}
