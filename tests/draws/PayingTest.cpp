// A draw is paid once, with a ticket, with money, or with money that is bought on the way.
#include "Drawing.h"
#include "engine/ui/Touches.h"
#include "model/settings/UserStorage.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"

namespace {

const std::pair<const char*, const char*> WayToTheStore[] = {{PetButton, "opened needCoin"},
                                                             {"PanelNeedCoin/Card/Buttons/btnBuy", "opened needCube"},
                                                             {"PanelNeedCube/Card/Buttons/btnBuy", "opened cubeShop"},
                                                             {"Product1/btnBuy", "card opened Checkout"}};

void WalkToTheStore(Drawing& visit, size_t steps) {
    for (const auto& [button, event] : std::span(WayToTheStore, steps)) {
        visit.Tap(button);
        visit.Until(event);
        RunSeconds(0.5);
    }
}

TEST(Paying, ATicketGoesFirstAndThenThePriceShows) {
    Drawing visit({.coins = 0, .gems = 60});
    GSApi::local().Edit([](PlayerData& player) { player.uAccountData.itemGatchaCar.cnt = 1; });
    visit.TakeStock();
    const auto machines = visit.OpenMachines();
    EXPECT_TRUE(machines->pricePlimboTicket->activeSelf());
    EXPECT_FALSE(machines->moneyPricePlimbo->activeSelf());
    EXPECT_EQ(machines->lblMoneyPricePet->text(), "2,000");
    EXPECT_FALSE(machines->collectionEndMark->activeSelf());

    visit.Tap(CarButton);
    visit.SkipToTheCard();
    visit.Tap("btnRetry");
    visit.Until("closed carCardpackResult");
    EXPECT_EQ(visit.Change(), (Goods{{"carGatchaTicket", -1}, {"car 16", 1}}));
    EXPECT_TRUE(machines->moneyPricePlimbo->activeSelf());

    visit.Tap(CarButton);
    visit.LeaveTheCard();
    EXPECT_EQ(G.MONEY->cube, 10);
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(Paying, ADoubleTapBuysOnce) {
    Drawing visit({.coins = 100000, .gems = 1000});
    visit.OpenMachines();
    const auto touchAt = [](const char* name) {
        const Vec2 at = *engine::Touches::Locate(name);
        return fmt::format("touch {} {}", int(at.x), int(at.y));
    };
    for (int frames = 0; frames < 8; ++frames) {
        SCOPED_TRACE(frames);
        visit.TakeStock();
        const std::string draw = touchAt(frames % 2 ? CarButton : PetButton);
        visit.Take(draw);
        RunFrames(frames);
        visit.Take(draw);
        visit.SkipToTheCard();

        const std::string again = touchAt("btnRetry");
        visit.Take(again);
        RunFrames(frames);
        visit.Take(again);
        RunSeconds(0.5);
        ASSERT_TRUE(OnTop<PanelGatcha>());
        EXPECT_EQ(visit.Change()["cube"], frames % 2 ? -50 : 0);
        EXPECT_EQ(visit.Change()["coin"], frames % 2 ? 0 : -2000);
    }

    visit.TakeStock();
    OnTop<PanelGatcha>()->OnClick_Plimbo();  // two fingers in one frame
    OnTop<PanelGatcha>()->OnClick_Pet();
    visit.LeaveTheCard();
    EXPECT_EQ(visit.Change()["coin"], 0);
}

TEST(Paying, APauperDrawsAPetByWayOfTheStore) {
    Drawing visit({.coins = 150, .gems = 2});
    visit.OpenMachines();
    WalkToTheStore(visit, std::size(WayToTheStore));
    visit.Tap("Checkout/Card/Buttons/btnBuy");
    visit.LeaveResult();
    EXPECT_EQ(visit.Change(), (Goods{{"cube", 30}}));
    visit.Escape();
    visit.LeaveTheCard();

    const Goods change{{"coin", 1900 - 2000}, {"cube", 30 - 19}, {"pet 2", 1}};
    EXPECT_EQ(visit.Change(), change);
    EXPECT_THAT(visit.Complaints(), IsEmpty());
    visit.Restart();
    EXPECT_EQ(visit.Change(), change);
    EXPECT_TRUE(UserStorage::HasKey_NewPets(2));
}

TEST(Paying, TheWayToTheStoreCanBeLeftAtEveryStep) {
    Drawing visit({.coins = 150, .gems = 2});
    for (size_t steps = 0; steps <= std::size(WayToTheStore); ++steps) {
        SCOPED_TRACE(steps);
        const auto machines = visit.OpenMachines();
        WalkToTheStore(visit, steps);
        for (int tries = 0; tries < 4 && PopupControl::GetTopPopup() != machines; ++tries) {
            visit.Escape();
            RunSeconds(1);
        }
        ASSERT_TRUE(OnTop<PanelGatcha>());
        ASSERT_TRUE(machines->object().activeSelf());
        if (steps == std::size(WayToTheStore)) break;
        visit.Escape();
        EXPECT_TRUE(visit.ComesToRest());
    }
    EXPECT_THAT(visit.Change(), IsEmpty());

    // No draw is still waiting for money, and no shop is still thought to be open.
    GSApi::local().Edit([](PlayerData& player) { player.uAccountData.coin = 5000; });
    visit.Tap("Page/Purse/Gems");
    visit.Arrive("cubeShop");
    visit.Escape();
    RunSeconds(1);
    EXPECT_EQ(G.MONEY->coin, 5000);
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(Paying, ACarIsDrawnOnceTheGemShopIsLeftWithEnough) {
    Drawing visit({.gems = 0});
    visit.OpenMachines();
    for (const bool reaches : {false, true}) {  // with 30 gems, and with 60
        visit.Tap(CarButton);
        visit.Until("opened needCube");
        visit.Tap("PanelNeedCube/Card/Buttons/btnBuy");
        visit.Arrive("cubeShop");
        visit.Choose(1);
        visit.AtTheTill("Checkout/Card/Buttons/btnBuy");
        visit.LeaveResult();
        EXPECT_EQ(G.ME->carCount, 1);
        visit.Escape();
        visit.Until("closed cubeShop");
        EXPECT_EQ(G.ME->carCount, reaches ? 2 : 1);
    }
    visit.LeaveTheCard();
    EXPECT_EQ(visit.Change(), (Goods{{"cube", 10}, {"car 16", 1}}));
}

TEST(Paying, APetIsDrawnOnceTheCoinShopIsLeftWithEnough) {
    Drawing visit({.coins = 1900, .gems = 500});
    visit.OpenMachines();
    WalkToTheStore(visit, 1);
    visit.Tap("Buttons/btnShop");
    visit.Arrive("coinShop");
    visit.Choose(1);
    visit.Until("opened buyConfirm");
    visit.Tap("Buttons/btnBuy");
    visit.LeaveResult();
    visit.TakeStock();
    visit.Escape();
    visit.LeaveTheCard();
    EXPECT_EQ(visit.Change(), (Goods{{"coin", -2000}, {"pet 2", 1}}));
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(Paying, ARefusedDrawClosesTheMachines) {
    Drawing visit({.gems = 0});
    visit.OpenMachines();
    G.MONEY->cube = 50;  // the server knows better
    visit.Tap(CarButton);
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(G.ME->carCount, 1);
}

}  // namespace
