#include "flow/cloud/GameData.h"
#include "model/events/EventCreator.h"
#include "model/settings/UserStorage.h"
#include "panels/modes/ready/NoAdsOffer.h"
#include "panels/rewards/card/ItemInfo.h"
#include "panels/shop/packs/EventShopButton.h"
#include "panels/shop/packs/EventShopProductImage.h"
#include "panels/shop/packs/ItemEventShopList.h"
#include "panels/shop/packs/PanelEventShop.h"
#include "panels/shop/purchase/PanelOverlapPurchaseConfirm.h"
#include "panels/shop/purchase/PanelPackagePurchaseConfirm.h"
#include "scenes/SceneChanger.h"
#include "shop/Shopping.h"

namespace {

constexpr int Box = 101, CarOffer = 201, PetOffer = 202, LearnersPack = 301, NoAds = 9999;

/// On the cards of the top panel.
Goods Shown() {
    Goods goods;
    for (const Ref<ItemInfo>& card : PopupControl::GetTopPopup()->object().GetAllBelow<ItemInfo>()) {
        const DReward& reward = card->reward;
        const bool isUnit = reward.isCar() || reward.isPet();
        goods[engine::EnumName(reward.type) + (isUnit ? fmt::format(" {}", reward.param) : "")] = reward.amount;
    }
    return goods;
}

ItemEventShopList& RowOf(int product) {
    return *engine::Scene::Find(fmt::format("Product{}", product))->Get<ItemEventShopList>();
}

Goods Inspect(Shopping& visit, int product) {
    visit.TakeStock();
    visit.Choose(product);
    visit.Until("opened packagePurchaseConfirm");
    return Shown();
}

void LetTimePass(Shopping& visit, double seconds) {
    visit.SetStep(seconds);
    RunFrames();
    visit.SetStep(1.0 / 30);
    RunSeconds(2);
}

TEST(PackShop, EveryPackGivesWhatItShowedAndKeepsItOverARestart) {
    Shopping visit;
    visit.Enter("eventShop");
    for (const int pack : {LearnersPack, 401, 402, 403, 404, 405}) {
        SCOPED_TRACE(pack);
        const Goods shown = Inspect(visit, pack);
        EXPECT_GE(shown.size(), 2);
        const auto confirm = OnTop<PanelPackagePurchaseConfirm>();
        visit.Tap("Buttons/btnBuy");
        confirm->OnClick_Buy();
        visit.AtTheTill("Checkout/Card/Buttons/btnBuy");
        visit.LeaveResult();
        EXPECT_EQ(visit.Change(), shown);
        EXPECT_EQ(RowOf(pack).blockPrepurchased->activeSelf(), pack == LearnersPack);
    }
    EXPECT_EQ(OnTop<PanelEventShop>()->items.back()->realData().id, "301");
    EXPECT_THAT(visit.Complaints(), IsEmpty());

    visit.TakeStock();
    visit.Restart();
    EXPECT_THAT(visit.Change(), IsEmpty());
}

TEST(PackShop, NoAdsIsSoldOnceAndACancelledPurchaseCanBeTriedAgain) {
    Shopping visit;
    visit.Enter("eventShop");
    EXPECT_EQ(Inspect(visit, NoAds), (Goods{{"noAds", 0}}));
    visit.Tap("Buttons/btnBuy");
    visit.AtTheTill("btnCancel");
    visit.Until("opened purchaseError");
    visit.Escape();
    visit.Until("closed purchaseError");
    EXPECT_FALSE(GameData::instance().IsPurchasedNoAds());

    visit.Tap("Buttons/btnBuy");
    visit.AtTheTill("Checkout/Card/Buttons/btnBuy");
    visit.LeaveResult();
    visit.Restart();
    EXPECT_TRUE(GameData::instance().IsPurchasedNoAds());
    EXPECT_THAT(visit.Change(), IsEmpty());
    visit.Enter("eventShop");
    visit.Choose(NoAds);
    RunSeconds(1);
    EXPECT_TRUE(OnTop<PanelEventShop>());
}

TEST(PackShop, APackThatIsPaidAfterItsPanelsHaveGoneIsStillGranted) {
    Shopping visit;
    visit.Enter("eventShop");
    const Goods shown = Inspect(visit, 401);
    engine::Store::Get().buying.delay = engine::Responder::Never;
    visit.Tap("Buttons/btnBuy");
    SceneChanger::ChangeToTitle();
    visit.Until("opened login");
    LetTheStoreAnswerTwice();
    engine::Store::Get().Deliver("pack_002");
    visit.Restart();
    EXPECT_EQ(visit.Change(), shown);
}

TEST(PackShop, NoAdsThatIsPaidAfterItsSceneHasGoneInterruptsNothing) {
    Shopping visit;
    engine::Store::Get().buying.delay = engine::Responder::Never;
    BuyNoAds();
    SceneChanger::ChangeToTitle();
    visit.Until("opened login");
    engine::Store::Get().Deliver("no_ads");
    RunSeconds(1);
    EXPECT_TRUE(GameData::instance().IsPurchasedNoAds());
    EXPECT_FALSE(visit.Heard("opened packagePurchaseResult"));
}

TEST(PackShop, ACarCanBeLookedUpInItsCollectionAndThenBought) {
    Shopping visit({.blackGems = 100'000});
    visit.Enter("eventShop");
    Goods expected = Inspect(visit, CarOffer);
    expected["bube"] = -RowOf(CarOffer).realData().price;
    RunSeconds(1.5);  // the card is dealt
    visit.Tap("btnZoom");
    visit.Until("opened invenPlimbo");
    LetTimePass(visit, 600);
    visit.Escape();
    visit.Until("closed invenPlimbo");
    visit.Tap("Buttons/btnBuy");
    visit.LeaveResult();
    EXPECT_EQ(visit.Change(), expected);
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(PackShop, APackThatIsPaidAfterARestartIsStillGranted) {
    Shopping visit;
    for (const int pack : {401, LearnersPack}) {
        SCOPED_TRACE(pack);
        visit.Enter("eventShop");
        const std::string storeId = RowOf(pack).realData().sid;
        const Goods shown = Inspect(visit, pack);
        engine::Store::Get().buying.delay = engine::Responder::Never;
        visit.Tap("Buttons/btnBuy");

        visit.Restart(0, Visit::StopAt::title);
        engine::Store::Get().Deliver(storeId);
        visit.EnterLobby();
        EXPECT_EQ(visit.Change(), shown);
    }
    visit.TakeStock();
    engine::Store::Get().Deliver("pack_001");  // restored
    EXPECT_THAT(visit.Change(), IsEmpty());
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(PackShop, ARestoredPackIsMarkedAsBoughtAndNotFilledAgain) {
    Shopping visit;
    visit.Enter("eventShop");
    Inspect(visit, LearnersPack);
    visit.Tap("Buttons/btnBuy");
    visit.AtTheTill("btnCancel");
    visit.Until("opened purchaseError");

    engine::Store::Get().Deliver("pack_001");
    visit.Restart();
    EXPECT_THAT(visit.Change(), IsEmpty());
    visit.Enter("eventShop");
    EXPECT_TRUE(RowOf(LearnersPack).blockPrepurchased->activeSelf());
}

TEST(PackShop, ItsButtonWearsAMarkUntilTheFreeBoxIsOpened) {
    Shopping visit({.hasAllUnits = true});  // the home counts as open from the second car on
    const Ref<Object> mark = engine::Scene::FindComponent<EventShopButton>()->newMark;
    EXPECT_TRUE(visit.WaitFor([&] { return mark->activeSelf(); }, 3));
    visit.Enter("eventShop");
    visit.Choose(Box);
    visit.Until("opened randomBoxPurchaseResult");
    visit.Escape();
    visit.Escape();
    EXPECT_TRUE(visit.ComesToRest());
    EXPECT_TRUE(visit.WaitFor([&] { return !mark->activeSelf(); }, 3));
}

TEST(PackShop, TheCarThatWasShownIsBoughtOnceThoughTheOffersChangeMeanwhile) {
    Shopping visit({.blackGems = 100'000});
    visit.Enter("eventShop");
    const EventShopProduct offer = RowOf(CarOffer).realData();
    Goods expected = Inspect(visit, CarOffer);
    expected["bube"] = -offer.price;
    LetTimePass(visit, 600);

    const auto confirm = OnTop<PanelPackagePurchaseConfirm>();
    visit.Tap("Buttons/btnBuy");
    confirm->OnClick_Buy();
    visit.LeaveResult();
    EXPECT_EQ(visit.Change(), expected);
    EXPECT_TRUE(UserStorage::HasKey_NewCars(offer.rewardList[0].param));

    const int next = RowOf(CarOffer).realData().rewardList[0].param;
    EXPECT_NE(next, offer.rewardList[0].param);
    LetTimePass(visit, 600);
    EXPECT_NE(RowOf(CarOffer).realData().rewardList[0].param, next);
}

TEST(PackShop, SaysWhenBlackGemsAreShortOrThePetIsOwned) {
    Shopping visit({.blackGems = 0});
    visit.Enter("eventShop");
    Inspect(visit, PetOffer);
    visit.Tap("Buttons/btnBuy");
    visit.Until("opened needBlackCube");
    visit.Escape();
    visit.Escape();
    visit.Until("closed packagePurchaseConfirm");
    EXPECT_THAT(visit.Change(), IsEmpty());

    EventShopProduct& offer = RowOf(PetOffer).realData();
    G.ME->AddPurchasedPet(DPet(offer.rewardList[0].param, true));
    for (const bool hasSomethingNew : {false, true}) {
        if (hasSomethingNew) offer.rewardList.emplace_back(TYPE_REWARD::coin, 0, 5);
        visit.Choose(PetOffer);
        visit.Until("opened overlapPurchaseConfirm");
        const std::string warning = OnTop<PanelOverlapPurchaseConfirm>()->lbDesc->text();
        EXPECT_EQ(warning.find(offer.name) != std::string::npos, hasSomethingNew) << warning;
        visit.Escape();
        RunSeconds(1);
        EXPECT_EQ(bool(OnTop<PanelPackagePurchaseConfirm>()), hasSomethingNew);
    }
}

TEST(PackShop, TheBoxIsFreeThenForVideosThenShutUntilItsCountdownEnds) {
    Shopping visit;
    visit.Enter("eventShop");
    int boxes = 0;
    for (; !RowOf(Box).block->activeSelf() && boxes < 20; ++boxes) {
        EXPECT_EQ(RowOf(Box).realData().moneyType, boxes == 0 ? TYPE_MONEY::free : TYPE_MONEY::ad);
        const std::string amount = visit.TextOf("lblAdRewardAmount");
        visit.TakeStock();
        visit.Choose(Box);
        if (boxes == 0) visit.Take("tap Product101/btnBuy");
        visit.Until("opened randomBoxPurchaseResult");
        EXPECT_EQ(visit.Change(), Shown());
        EXPECT_EQ(std::to_string(Shown().begin()->second), amount);
        visit.Tap("Buttons/btnClose");
        visit.Until("closed randomBoxPurchaseResult");
    }
    EXPECT_GT(boxes, 1);
    ASSERT_TRUE(RowOf(Box).remainTimeObj->activeSelf());
    LetTimePass(visit, RowOf(Box).GetShortRemainBetweenFreeAndAd());
    EXPECT_FALSE(RowOf(Box).block->activeSelf());
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(PackShop, ReloadsThatWaitedForTheFirstLoadAllRun) {
    struct Replies : engine::Tracked {
        void Count(const EventBase&) { ++count; }
        int count = 0;
    } replies;
    Shopping visit;
    G.ED->AddEventListener(PlimboEventType::COMPLETE_NETWORK_REQUEST, &replies, &Replies::Count);
    PopupControl::OpenPopup_Shop(TYPE_POPUP::eventShop);
    for (int i = 0; i < 2; ++i) G.DispatchEvent(EventCreator::SuccessEventShopPurchase());
    EXPECT_EQ(replies.count, 1);
    visit.Arrive("eventShop");
    EXPECT_EQ(replies.count, 3);
    EXPECT_FALSE(PopupControl::IsLoading());
}

TEST(PackShop, APictureOfSeveralRewardsPutsCarsFirstAndSurvivesAShortList) {
    using enum TYPE_REWARD;
    Shopping visit;
    visit.Enter("eventShop");
    EventShopProductImage& image = *RowOf(NoAds).productImage;
    std::vector<DReward> rewards{{booster1, 0, 1}, {pet, 2, 1}, {car, 3, 1}};
    image.Set("3", rewards);
    EXPECT_FALSE(image.webImg->object().activeSelf());
    EXPECT_TRUE(image.set3FirstImage.plimboImg->object().activeSelf());
    EXPECT_TRUE(image.set3SecondImage.petImg->object().activeSelf());
    EXPECT_TRUE(image.set3ThirdImage.itemImg->object().activeSelf());

    rewards.resize(1);
    image.Set("2", rewards);
    EXPECT_EQ(image.object().GetAllBelow<engine::Widget>().size(), 1);
}

}  // namespace
