// What is bought, and what the player thinks better of.
#include "driver/life/Errands.h"
#include "flow/tutorial/TG.h"
#include "model/G.h"
#include "model/records/DMoney.h"
#include "model/records/DUserMe.h"
#include "server/balance/Basics.h"

namespace {

void OpenTheFreeBox(Life& me) {
    me.Open("BtnEventShop", "eventShop");
    // Without a button to tap there is no box today. Waiting for the result to close, not to open,
    // lets the player see it through.
    if (me.TapOneOf({"Product101/btnBuy"})) me.GoOnUntil({"closed randomBoxPurchaseResult"});
    me.GoToTheLobby();
}

/// The shop offers one car and one pet for what duplicates are worth. Whoever comes for the free box sees them.
void BuyForBlackGems(Life& me) {
    for (const char* product : {"Product201/btnBuy", "Product202/btnBuy"}) {
        // Opened anew for each product, as every round ends in the lobby.
        me.Open("BtnEventShop", "eventShop");
        if (me.TapOneOf({product})) {
            // Bought, too few black gems, or owned already: each of them ends the wait. A question
            // still open is then turned down, as no buy button is among the ways out.
            me.GoOnUntil({"closed packagePurchaseResult", "opened needBlackCube", "opened overlapPurchaseConfirm"},
                         {"Buttons/btnBuy"});
        }
        me.GoToTheLobby();
    }
}

void WatchAVideoForGems(Life& me) {
    me.Open("Gems", "cubeShop");
    // Nothing is wanted, so the player leaves the video alone until it has run out and its reward
    // has been closed.
    if (me.TapOneOf({"btnAd"})) me.GoOnUntil({"closed packagePurchaseResult"});
    me.GoToTheLobby();
}

/// Closes the video before its end, and is told that there is nothing for it.
void LoseInterestInAVideo(Life& me) {
    me.Open("Gems", "cubeShop");
    if (me.TapOneOf({"btnAd"})) {
        // The card must be up before its close button can be tapped, and the second after that
        // still falls within the video.
        me.Until("card opened Video");
        me.Rest(1);
        me.Tap("Video/Card/btnClose");
        me.GoOnUntil({"opened adError", "opened purchaseError"});
    }
    me.GoToTheLobby();
}

/// Wants a pet that it cannot pay, and pays with gems what is missing.
void DrawBeyondItsMeans(Life& me) {
    // With enough coins or a ticket the draw would be paid for and needCoin would never open, so
    // the errand is left for another visit.
    if (G.MONEY->coin >= Balance::GATCHA_PET_PRICE || G.ME->GetItemCount(TYPE_REWARD::petGatchaTicket) > 0) return;
    Errands::GoTo(me, "Home");
    me.Open("BtnGacha", "gatcha");
    me.Tap("Pets/Price/btnDraw");
    me.Until("opened needCoin");
    me.Rest(1);
    // Gems make up for the missing coins; with too few of those, needCube opens instead of the
    // pet.
    if (me.TapOneOf({"Buttons/btnBuy"})) me.GoOnUntil({"opened petCardpackResult", "opened needCube"});
    me.GoToTheLobby();
}

void BuyGems(Life& me) {
    me.Open("Gems", "cubeShop");
    me.Tap("Product1/btnBuy");
    me.Until("card opened Checkout");
    me.Rest(1);
    // Half the time the player pays. Otherwise the checkout stays up, and GoToTheLobby leaves it
    // by btnCancel.
    if (me.Feels(0.5f)) {
        me.Tap("Checkout/Card/Buttons/btnBuy");
        me.GoOnUntil({"closed packagePurchaseResult"});
    }
    me.GoToTheLobby();
}

void BuyCoins(Life& me) {
    // Taken before the shop opens. The player buys only when coins are short and the gems suffice
    // for the first offer; otherwise it looks at the offer and leaves.
    const bool isPoor = G.MONEY->coin < Balance::GATCHA_PET_PRICE && G.MONEY->cube >= Balance::PROD_COIN_PRICE[0];
    me.Open("Coins", "coinShop");
    me.Tap("Product1/btnBuy");
    if (isPoor) me.GoOnUntil({"closed buyComplete"}, {"Buttons/btnBuy"});
    me.GoToTheLobby();
}

void GetRidOfTheAds(Life& me) {
    me.Open("BtnEventShop", "eventShop");
    if (me.TapOneOf({"Product9999/btnBuy"})) {
        // Both buy buttons are wanted, since the purchase may ask in the game and again at the
        // checkout.
        me.GoOnUntil({"closed packagePurchaseResult"}, {"Checkout/Card/Buttons/btnBuy", "Buttons/btnBuy"});
    }
    me.GoToTheLobby();
}

// The last one waits for stage 100 and then comes at visits that 13 divides, such as 26 and 39.
constexpr Errand All[] = {
    {"opens the free box", TG::openHome + 1, 1, OpenTheFreeBox},
    {"buys for black gems", TG::openHome + 1, 1, BuyForBlackGems},
    {"watches a video for gems", TG::openHome + 1, 3, WatchAVideoForGems},
    {"loses interest in a video", TG::openHome + 1, 8, LoseInterestInAVideo},
    {"draws beyond its means", TG::openHome + 1, 2, DrawBeyondItsMeans},
    {"buys gems", TG::openHome + 1, 9, BuyGems},
    {"buys coins", TG::openHome + 1, 5, BuyCoins},
    {"gets rid of the ads", 100, 13, GetRidOfTheAds},
};

}  // namespace

std::span<const Errand> Errands::InTheShops() {
    return All;
}
