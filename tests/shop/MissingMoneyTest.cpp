#include "panels/shop/money/PanelNeedCoin.h"
#include "panels/shop/purchase/PanelWarnGuestPay.h"
#include "shop/Shopping.h"

namespace {

/// Asks for the coins as a draw does: bought gems go on to buy the coins, and those the draw.
Ref<PanelNeedCoin> Want(Shopping& visit, int price, int& draws) {
    const auto panel = PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin);
    panel->Init(price);
    panel->onPurchaseByCube = [&draws] { ++draws; };
    panel->onPurchaseNeededCube = {panel.get(), &PanelNeedCoin::ClickBtn_Buy};
    visit.Until("opened needCoin");
    return panel;
}

TEST(MissingCoins, AreBoughtInWholeGems) {
    Shopping visit({.coins = 120, .gems = 100});
    const struct {
        int missing, gems;
        const char* coins;
    } cases[] = {{830, 9, "900"}, {1, 1, "100"}, {1200, 12, "1,200"}, {0, 0, "0"}, {-500, 0, "0"}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.missing);
        visit.TakeStock();
        int draws = 0;
        const auto panel = Want(visit, G.MONEY->coin + each.missing, draws);
        EXPECT_EQ(panel->lblCoinToBuy->text(), each.coins);
        EXPECT_EQ(panel->lbCubePrice->text(), std::to_string(each.gems));
        visit.Tap("btnBuy");
        panel->OnClickBuy();
        EXPECT_TRUE(visit.ComesToRest());
        EXPECT_EQ(visit.Change(), (each.gems ? Goods{{"coin", 100 * each.gems}, {"cube", -each.gems}} : Goods{}));
        EXPECT_EQ(draws, each.gems ? 1 : 0);
    }
}

TEST(MissingCoins, WithoutAPriceThePanelOpensAndItsButtonOnlyClosesIt) {
    Shopping visit({.gems = 100});
    PopupControl::OpenPopup<PanelNeedCoin>(TYPE_POPUP::needCoin)->onPurchaseByCube = [] { ADD_FAILURE(); };
    visit.Until("opened needCoin");
    visit.Tap("btnBuy");
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_THAT(visit.Change(), IsEmpty());
}

TEST(MissingCoins, TheWayThroughTheStoreEndsInThePurchase) {
    Shopping visit({.coins = 0, .gems = 0});
    int draws = 0;
    EXPECT_EQ(Want(visit, 5000, draws)->lbCubePrice->color, Color(1, 0, 0));
    for (int round = 0; round < 2; ++round) {  // the first 30 gems do not reach
        EXPECT_EQ(draws, 0);
        visit.Tap("PanelNeedCoin/Card/Buttons/btnBuy");
        visit.Until("opened needCube");
        visit.Tap("PanelNeedCube/Card/Buttons/btnBuy");
        visit.Arrive("cubeShop");
        visit.Choose(1);
        visit.AtTheTill("Buttons/btnBuy");
        visit.LeaveResult();
        EXPECT_EQ(draws, 0);
        visit.Escape();
        visit.Until("closed cubeShop");
    }
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(draws, 1);
    EXPECT_EQ(visit.Change(), (Goods{{"coin", 5000}, {"cube", 10}}));
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(MissingCoins, TheWayCanBeLeftAtEveryStep) {
    Shopping visit({.coins = 0, .gems = 0});
    const std::pair<const char*, const char*> way[] = {{"PanelNeedCoin/Card/Buttons/btnBuy", "opened needCube"},
                                                       {"PanelNeedCube/Card/Buttons/btnBuy", "opened cubeShop"},
                                                       {"Product1/btnBuy", "card opened Checkout"}};
    int draws = 0;
    for (size_t depth = 0; depth <= std::size(way); ++depth) {
        SCOPED_TRACE(depth);
        Want(visit, 500, draws);
        for (const auto& [button, event] : std::span(way, depth)) {
            visit.Tap(button);
            visit.Until(event);
            RunSeconds(0.5);
        }
        for (int escapes = 0; !PopupControl::Empty() && escapes < 5; ++escapes) {
            visit.Escape();
            RunSeconds(1);
        }
        EXPECT_TRUE(visit.ComesToRest());
    }
    EXPECT_EQ(draws, 0);
    EXPECT_THAT(visit.Change(), IsEmpty());
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(MissingCoins, TheCoinShopReportsItsPurchaseAndResumesNothing) {
    Shopping visit({.coins = 0, .gems = 100});
    int draws = 0, purchases = 0;
    Want(visit, 1500, draws)->onPurchase = [&] { ++purchases; };
    visit.Tap("Buttons/btnShop");
    visit.Arrive("coinShop");
    visit.Choose(1);
    visit.Until("opened buyConfirm");
    visit.Tap("Buttons/btnBuy");
    visit.LeaveResult();
    visit.Escape();
    visit.Until("closed coinShop");
    EXPECT_EQ(purchases, 1);
    EXPECT_EQ(draws, 0);
    ASSERT_TRUE(OnTop<PanelNeedCoin>());
    EXPECT_EQ(OnTop<PanelNeedCoin>()->lblCoinToBuy->text(), "500");
}

TEST(MissingCoins, ThatWereBoughtOnTheWayAreNotBoughtAgain) {
    Shopping visit({.coins = 0, .gems = 0});
    int draws = 0;
    Want(visit, 500, draws);
    visit.Tap("PanelNeedCoin/Card/Buttons/btnBuy");
    visit.Until("opened needCube");
    visit.Tap("PanelNeedCube/Card/Buttons/btnBuy");
    visit.Arrive("cubeShop");
    visit.Choose(1);
    visit.AtTheTill("Buttons/btnBuy");
    visit.LeaveResult();

    visit.Tap("CoinsTab/Off");
    visit.Arrive("coinShop");
    visit.Choose(1);
    visit.Until("opened buyConfirm");
    visit.Tap("PanelBuyConfirm/Card/Buttons/btnBuy");
    visit.LeaveResult();
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(visit.Change(), (Goods{{"coin", 1000}, {"cube", 20}}));
}

TEST(Purse, LeadsToAShopThatIsNotHiddenWithItsPage) {
    PutContent("templates/Test/Page.yaml",
               "base: UI/Frames/Page\ncomponents: {PlainPanel: }\n"
               "children: {Page/Purse: {base: Scene/Widgets/Purse}}");
    Shopping visit({.coins = 12345, .gems = 0, .blackGems = 7});
    PopupControl::CreatePopup(TYPE_POPUP::credit, "Test/Page", false);
    visit.Until("opened credit");
    EXPECT_EQ(visit.TextOf("Purse/Coins/Amount"), "12,345");
    EXPECT_EQ(visit.TextOf("Purse/BlackGems/Amount"), "7");

    visit.Tap("Purse/Gems");
    visit.Arrive("cubeShop");
    visit.Choose(1);
    visit.AtTheTill("Buttons/btnBuy");
    visit.LeaveResult();
    visit.Escape();
    visit.Until("closed cubeShop");
    EXPECT_EQ(visit.TextOf("Purse/Gems/Amount"), "30");
}

TEST(GuestWarning, GoesOnOnlyWhenThePlayerPays) {
    Shopping visit;
    int payments = 0;
    for (const char* button : {"btnClose", "btnPay"}) {
        EXPECT_EQ(payments, 0);
        PopupControl::OpenPopup<PanelWarnGuestPay>(TYPE_POPUP::WarnGuestPay)->onClick_Play = [&] { ++payments; };
        visit.Until("opened WarnGuestPay");
        visit.Tap(button);
        EXPECT_TRUE(visit.ComesToRest());
    }
    EXPECT_EQ(payments, 1);
}

TEST(GuestWarning, LeadsToTheSignInAndHearsWhenItIsLeft) {
    Shopping visit;
    int returns = 0;
    PopupControl::OpenPopup<PanelWarnGuestPay>(TYPE_POPUP::WarnGuestPay)->onCloseSettingPopup = [&] { ++returns; };
    visit.Until("opened WarnGuestPay");
    visit.Tap("btnLogin");
    visit.Until("opened setting");
    EXPECT_EQ(returns, 0);
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(returns, 1);
}

}  // namespace
