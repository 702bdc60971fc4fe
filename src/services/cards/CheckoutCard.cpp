#include "services/cards/CheckoutCard.h"

#include "core/text/Format.h"
#include "core/text/Localization2.h"
#include "server/balance/Shops.h"

#include <cmath>

namespace {

struct Listing {
    std::string name, icon;
};

/// As the game's own shops name it.
Listing ListingOf(const std::string& id) {
    const std::pair<List, const char*> shelves[] = {{Balance::PROD_CUBE(), "Icon_Gem"},
                                                    {Balance::PROD_PACK_CASH(), "Icon_Gift"},
                                                    {List{Balance::PROD_NO_ADS()}, "Icon_NoAds"}};
    for (const auto& [offers, icon] : shelves) {
        for (const Value& offer : offers) {
            if (offer.AsDict()["sid"].AsText() == id)
                return {Localization2::Get(offer.AsDict()["name"].AsText()), icon};
        }
    }
    return {id, "Icon_Gift"};
}

}  // namespace

void CheckoutCard::Show(const engine::Product& product, engine::OnOutcome onOutcome) {
    CheckoutCard& card = Open<CheckoutCard>("Checkout", onOutcome);
    const Listing listing = ListingOf(product.id);
    card.icon->SetSpriteName(listing.icon);
    card.lblName->SetText(listing.name);
    card.lblPrice->SetText(product.price);
}

void CheckoutCard::OnFrame() {
    ServiceCard::OnFrame();
    const int secondsLeft = int(std::ceil(patience - age()));
    if (secondsLeft <= 0) return OnClick_Close();
    lblCountdown->SetText(Format(Localization2::Get("@CARD_CheckoutCountdown"), secondsLeft));
}
