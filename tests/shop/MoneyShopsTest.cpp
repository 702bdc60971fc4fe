#include "engine/platform/Device.h"
#include "model/events/Payloads.h"
#include "model/records/DFreeAdTickets.h"
#include "panels/shop/purchase/PanelBuyConfirm.h"
#include "panels/shop/shelves/PanelShopCube.h"
#include "scenes/SceneChanger.h"
#include "shop/Shopping.h"
#include "ui/common/CommonErrorPanel.h"
#include "ui/widgets/RemainTimer.h"

namespace {

using engine::Outcome;
using engine::Store;

/// Counts the events of one type.
struct Ear : engine::Tracked {
    explicit Ear(PlimboEventType type) { G.ED->AddEventListener(type, this, &Ear::Hear); }
    void Hear(const EUIEvent&) { ++count; }
    int count = 0;
};

TEST(CoinShop, SellsWhatItShowsOnceAndOnlyAfterAYes) {
    Shopping visit({.coins = 0, .gems = 120});
    visit.Enter("coinShop");
    EXPECT_EQ(visit.TextOf("Product2/Box/lblCount"), "5,250");
    EXPECT_EQ(visit.TextOf("Product2/btnBuy/Text"), "50");

    visit.Choose(2);
    visit.Until("opened buyConfirm");
    visit.Escape();
    visit.Until("closed buyConfirm");
    EXPECT_THAT(visit.Change(), IsEmpty());

    visit.Choose(2);
    visit.Until("opened buyConfirm");
    const auto confirm = OnTop<PanelBuyConfirm>();
    EXPECT_EQ(confirm->lblCoins->text(), "5,250");
    visit.Tap("Buttons/btnBuy");
    confirm->btnBuy->OnClick();
    visit.LeaveResult();
    EXPECT_EQ(visit.Change(), (Goods{{"coin", 5250}, {"cube", -50}}));
    EXPECT_EQ(visit.TextOf("Purse/Coins/Amount"), "5,250");

    visit.Choose(3);  // 100 gems
    visit.Until("opened needCube");
    visit.Escape();
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_THAT(visit.Complaints(), IsEmpty());
    visit.Restart();
    EXPECT_EQ(visit.Change(), (Goods{{"coin", 5250}, {"cube", -50}}));
}

TEST(CoinShop, EveryWayOutIsAnnouncedOnce) {
    Shopping visit({.gems = 0});
    Ear closes(PlimboEventType::CLOSE_SHOP_COIN), gemShopCloses(PlimboEventType::CLOSE_SHOP_CUBE);

    visit.Enter("coinShop");
    PopupControl::GetTopPopup()->Close();
    PopupControl::GetTopPopup()->Close();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(closes.count, 1);

    visit.Enter("coinShop");
    G.MONEY->cube = 10;  // which the server knows better
    visit.Choose(1);
    visit.Until("opened buyConfirm");
    visit.Tap("Buttons/btnBuy");
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(closes.count, 2);

    visit.Enter("coinShop");
    visit.Tap("GemsTab/Off");
    visit.Arrive("cubeShop");
    EXPECT_EQ(closes.count, 3);
    PopupControl::GetTopPopup()->DestroyWithoutTween();  // as after a failed request
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_EQ(gemShopCloses.count, 1);
    visit.Complaints();
}

TEST(GemShop, APackIsGrantedOnceHoweverOftenItIsTappedOrDelivered) {
    Shopping visit;
    visit.Enter("cubeShop");
    EXPECT_EQ(visit.TextOf("Product6/Box/lblCount"), "4,500");
    EXPECT_EQ(visit.TextOf("Product6/btnBuy/Text"), "$99.99");
    Store::Get().buying.delay = 3;
    LetTheStoreAnswerTwice();
    visit.Choose(6);
    visit.Take("tap Product6/btnBuy");
    visit.AtTheTill("Buttons/btnBuy");
    visit.LeaveResult();
    RunSeconds(4);
    EXPECT_FALSE(visit.Heard("card opened Checkout"));
    EXPECT_EQ(visit.Change(), (Goods{{"cube", 4500}}));
    EXPECT_THAT(visit.Complaints(), IsEmpty());
    visit.Restart();
    EXPECT_EQ(visit.Change(), (Goods{{"cube", 4500}}));
}

TEST(GemShop, APurchaseThatFailsGrantsNothingAndLeavesTheShopOpen) {
    Shopping visit;
    visit.Enter("cubeShop");
    for (const Outcome outcome : {Outcome::done, Outcome::refused, Outcome::failed}) {
        Store::Get().buying.outcome = outcome;
        visit.Choose(1);
        if (outcome == Outcome::done) visit.AtTheTill("btnCancel");
        visit.Until("opened purchaseError");
        visit.Escape();
        visit.Until("closed purchaseError");
        EXPECT_TRUE(OnTop<PanelShopCube>());
    }
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_THAT(visit.Change(), IsEmpty());
}

TEST(GemShop, WhatIsPaidAfterThePlayerHasGivenUpIsNotLost) {
    Shopping visit;
    visit.Enter("cubeShop");
    Store::Get().buying.delay = engine::Responder::Never;
    visit.Choose(1);
    ASSERT_TRUE(visit.WaitFor([] { return bool(PopupControl::GetTopErrorPopup()); }, 30));
    RunSeconds(1);
    PopupControl::GetTopErrorPopup()->OnClick_OK();
    visit.Until("opened login");

    Store::Get().Deliver("cash_001");
    RunSeconds(1);
    EXPECT_FALSE(visit.Heard("opened packagePurchaseResult"));
    visit.Restart();
    EXPECT_EQ(visit.Change(), (Goods{{"cube", 30}}));
}

TEST(GemShop, APaymentThatGoesThroughAfterARestartIsGrantedOnce) {
    Shopping visit;
    visit.Restart(0, Visit::StopAt::title);
    LetTheStoreAnswerTwice();
    Store::Get().Deliver("cash_001");
    visit.EnterLobby();
    EXPECT_EQ(visit.Change(), (Goods{{"cube", 30}}));

    Store::Get().Deliver("cash_001");  // another payment
    EXPECT_EQ(visit.Change(), (Goods{{"cube", 60}}));
    visit.Restart();
    EXPECT_EQ(visit.Change(), (Goods{{"cube", 60}}));
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(GemShop, VideosGiveGemsUntilTheyRunOutAndComeBackWithTheCountdown) {
    Shopping visit;
    visit.Enter("cubeShop");
    const int videos = G.AD_TICKET->GetCount(TYPE_REWARD::cube4H);
    ASSERT_GT(videos, 0);
    for (int left = videos; left > 0; --left) {
        EXPECT_EQ(visit.TextOf("adCountRoot/Text"), std::to_string(left));
        visit.Choose(0, "btnAd");
        visit.LeaveResult();
    }
    EXPECT_EQ(visit.Change(), (Goods{{"cube", 2 * videos}}));
    const auto row = engine::Scene::FindComponent<ItemShopCube>();
    EXPECT_TRUE(row->block->activeSelf());
    EXPECT_FALSE(row->btnAd->object().activeSelf());

    visit.SetStep(G.AD_TICKET->GetRemainTime(TYPE_REWARD::cube4H));
    RunFrames();
    visit.SetStep(1.0 / 30);
    RunSeconds(3);
    EXPECT_FALSE(row->block->activeSelf());
    EXPECT_TRUE(row->btnAd->object().activeSelf());
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(GemShop, WithoutAWholeVideoThereAreNoGems) {
    Shopping visit;
    engine::Device::Get().isOnline = false;
    visit.Enter("cubeShop");
    const auto row = engine::Scene::FindComponent<ItemShopCube>();
    EXPECT_TRUE(row->block->activeSelf());
    EXPECT_FALSE(row->remainTimer->object().activeSelf());
    visit.Escape();

    engine::Device::Get().isOnline = true;
    visit.Enter("cubeShop");
    visit.Choose(0, "btnAd");
    visit.Until("card opened Video");
    RunSeconds(1);
    visit.Escape();
    visit.Until("opened adError");
    visit.Escape();
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_THAT(visit.Change(), IsEmpty());
}

TEST(RestoredPurchases, AreAnnouncedOnTheTitleByANoteThatLeavesByItself) {
    Shopping visit;
    Store::Get().Deliver("no_ads");
    SceneChanger::ChangeToTitle();
    visit.Until("opened buyComplete");
    EXPECT_EQ(visit.TextOf("PanelBuyComplete/Card/Body/Message"), "Your purchases are back.");
    visit.Take("key escape");
    RunSeconds(0.9);
    EXPECT_FALSE(PopupControl::GetTopPopup()->isClosing());
    visit.Until("closed buyComplete", 1);
    EXPECT_FALSE(PopupControl::IsBlockOpened());
}

}  // namespace
