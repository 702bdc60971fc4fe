// What the analytics hear of the money, the tickets and the videos that a player spends.
#include "draws/Drawing.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

namespace {

TEST(Reports, NameWhatTheShopsSell) {
    Shopping visit({.gems = 500, .blackGems = 100'000});
    visit.Enter("coinShop");
    visit.Choose(1);
    visit.Until("opened buyConfirm");
    EXPECT_THAT(visit.Reports(), IsEmpty());
    visit.Tap("Buttons/btnBuy");
    visit.LeaveResult();
    EXPECT_THAT(visit.Reports(), ElementsAre("BUY COIN_1", "BUY_COMPLETE COIN_1"));

    visit.Tap("GemsTab/Off");
    visit.Arrive("cubeShop");
    visit.Choose(0, "btnAd");
    visit.LeaveResult();
    EXPECT_THAT(visit.Reports(), ElementsAre("WATCH_COMPLETE cube"));

    visit.Tap("PacksTab/Off");
    visit.Arrive("eventShop");
    for (const char* report : {"BUY_COMPLETE EVENT_101", "WATCH_COMPLETE EVENT_101"}) {
        visit.Choose(101);
        visit.Until("opened randomBoxPurchaseResult");
        visit.Tap("Buttons/btnClose");
        visit.Until("closed randomBoxPurchaseResult");
        EXPECT_THAT(visit.Reports(), ElementsAre(report));
    }
    visit.Choose(201);
    visit.Until("opened packagePurchaseConfirm");
    visit.Tap("Buttons/btnBuy");
    visit.LeaveResult();
    EXPECT_THAT(visit.Reports(), ElementsAre("BUY EVENT_201", "BUY_COMPLETE EVENT_201"));
}

TEST(Reports, TellADrawForMoneyFromOneForATicket) {
    Drawing visit({.coins = 150, .gems = 100});
    GSApi::local().Edit([](PlayerData& player) { player.uAccountData.itemGatchaCar.cnt = 1; });
    visit.OpenMachines();
    visit.Tap(CarButton);
    visit.SkipToTheCard();
    EXPECT_THAT(visit.Reports(), ElementsAre("BUY_COMPLETE GATCHA_CAR"));

    visit.Tap("btnRetry");
    visit.Until("closed carCardpackResult");
    visit.Tap(PetButton);
    visit.Until("opened needCoin");
    visit.Tap("PanelNeedCoin/Card/Buttons/btnBuy");
    visit.Until("opened petCardpackResult");
    EXPECT_THAT(visit.Reports(), ElementsAre("BUY COIN_CUSTOM", "BUY_COMPLETE COIN_CUSTOM", "BUY GATCHA_PET",
                                             "BUY_COMPLETE GATCHA_PET"));
}

TEST(Reports, CountTheSpinsOfTheWheel) {
    Shopping visit;
    visit.GoHome();
    visit.Tap("BtnDailyReward");
    visit.Until("opened rewardSpin");
    for (const char* button : {"btnSpin", "btnSpinAd"}) {
        visit.Tap(button);
        visit.Until("opened spinRewardConfirm");
        visit.Escape();
        visit.Until("closed spinRewardConfirm");
    }
    EXPECT_THAT(visit.Reports(), ElementsAre("USE SPIN", "WATCH_COMPLETE SPIN", "USE SPIN"));
}

}  // namespace
