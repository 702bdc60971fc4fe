/*
 * Checks how boosters are reserved, given back, stored and paid for on the page before a stage. A
 * choice lowers the coins shown by the client at once, while the server charges only at the start.
 * The fixture gives 1200 coins and one owned booster, so most tests follow the balance between
 * 1200 and 700 and the three digits of the choice.
 */
#include "AtTheStart.h"
#include "engine/platform/services/Analytics.h"
#include "model/DRequestParam.h"
#include "model/events/EventCreator.h"
#include "play/Game.h"
#include "scenes/SceneChanger.h"

using testing::ElementsAre;
using UserStorage::Game::boosterLockAdv;

namespace {

struct Boosters : testing::Test {
    /// The first is owned, the second costs 500 coins, and the third is not open yet.
    Boosters() {
        // The account is changed before the page opens, because opening takes the stock from the
        // server's answer.
        visit.EditAccount([](UAccountData& account) { account.IncrItemCount(TYPE_REWARD::booster1, 1); });
        visit.OpenReady(9);
    }

    std::string choice() const { return visit.panel->booster->GetBoosterInfoForServer(); }

    AtTheStart visit{{.cleared = 8, .coins = 1200, .gems = 100}};
};

}  // namespace

TEST_F(Boosters, ATapReservesAndAnotherGivesBack) {
    // Booster 1 comes from the stock and booster 2 costs 500, so 1200 becomes 700. The third slot
    // is closed, and its tap changes nothing.
    for (const char* slot : {"Booster1", "Booster2", "Booster3"}) visit.Tap(slot);
    EXPECT_EQ(choice(), "110");
    EXPECT_EQ(G.MONEY->coin, 700);
    EXPECT_EQ(visit.TextOf("Booster1/Stock/Text"), "0");
    EXPECT_TRUE(visit.Shows("Booster2/Taken") && !visit.Shows("Booster2/Price") && !visit.Shows("Booster3/btnInfo"));

    for (const char* slot : {"Booster1", "Booster2"}) visit.Tap(slot);
    EXPECT_EQ(choice(), "000");
    EXPECT_EQ(G.MONEY->coin, 1200);
    EXPECT_EQ(visit.TextOf("Booster1/Stock/Text"), "1");
    EXPECT_TRUE(visit.Shows("Booster2/Price") && !visit.Shows("Booster1/Price"));
}

TEST_F(Boosters, TheStartChargesOnceAndForgetsTheChoices) {
    // The race's stored choice is filled as well, to show that a start in the adventure clears
    // both.
    UserStorage::Game::boosterLockRace.Set({1, 1, 1});
    visit.Tap("Booster1");
    visit.Tap("Booster2");
    G.DispatchEvent(EventCreator::ClickGameStartBtn());
    // The second click arrives before the first start is through. A double charge would leave 200
    // coins.
    G.DispatchEvent(EventCreator::ClickGameStartBtn());
    visit.Until("opened gameLoadingStage");

    EXPECT_EQ(Game.usedBoost, "110");
    EXPECT_EQ(G.MONEY->coin, 700);
    EXPECT_EQ(visit.OnTheServer().coin, 700);
    EXPECT_EQ(G.ME->GetItemCount(TYPE_REWARD::booster1), 0);
    EXPECT_THAT(boosterLockAdv(), ElementsAre(0, 0, 0));
    EXPECT_THAT(UserStorage::Game::boosterLockRace(), ElementsAre(0, 0, 0));
    std::vector<std::string> purchases = engine::Analytics::Get().lines();
    std::erase_if(purchases, [](const std::string& line) { return !line.starts_with("event BUY"); });
    // The owned booster is used up without being a purchase, so one line is expected for two
    // boosters.
    EXPECT_THAT(purchases, ElementsAre(R"(event BUY cid="BOOSTER_2" where="ADV" amount="1")"));
}

TEST_F(Boosters, AStoredChoiceIsTakenAgainAsFarAsItCanBePaid) {
    visit.Tap("Booster1");
    visit.Tap("Booster2");
    // Closing returns the coins but keeps the stored choice, so opening again reserves both once
    // more.
    visit.CloseReady();
    EXPECT_EQ(G.MONEY->coin, 1200);
    visit.OpenReady(9);
    EXPECT_EQ(choice(), "110");
    EXPECT_EQ(G.MONEY->coin, 700);
    visit.CloseReady();

    // One coin short of the price: the stored choice shrinks to the owned booster, and a tap on
    // the other leads to the question for coins.
    visit.EditAccount([](UAccountData& account) { account.coin = 499; });
    visit.OpenReady(9);
    EXPECT_THAT(boosterLockAdv(), ElementsAre(1, 0, 0));
    visit.Tap("Booster2");
    visit.Until("opened needCoin");
    EXPECT_EQ(choice(), "100");
    EXPECT_EQ(G.MONEY->coin, 499);
}

TEST_F(Boosters, ANewBalanceIsReservedFromAgainAndNeverRefunded) {
    const auto buyKeys = [] {
        DRequestParam rp;
        rp.Add("bt", 3);
        GSApi::impl().BuyKey(rp, {}, [](TYPE_ERROR_MSG) { FAIL(); });
    };
    visit.Tap("Booster2");
    // The reply brings the server's balance of 1200, which knows nothing of the reservation. It
    // has to be taken off again, or the booster would look free.
    buyKeys();
    RunFrames();
    EXPECT_EQ(choice(), "010");
    EXPECT_EQ(G.MONEY->coin, 700);

    buyKeys();
    // The page closes before a frame has run, so the new 1200 has not been reserved from yet. A
    // refund here would make it 1700.
    visit.panel->Close();
    EXPECT_EQ(G.MONEY->coin, 1200);
}

TEST_F(Boosters, LeavingTheLobbyGivesBack) {
    visit.Tap("Booster2");
    // The wallet is kept in hand, since G.MONEY need not refer to the same one after the change of
    // scene.
    const CheckedPtr<DMoney> wallet = G.MONEY;
    SceneChanger::ChangeToSplash();
    RunFrames(2);
    EXPECT_EQ(wallet->coin, 1200);
}

TEST_F(Boosters, TheCoachChoosesOnlyWhatIsOwned) {
    // A tap would undo the choice the second time; the coach's event must leave it standing.
    // Booster 2 is affordable but not owned, so it stays out.
    for (int time = 0; time < 2; ++time) {
        G.DispatchEvent(EventCreator::ClickGameReadyBtnBooster_1());
        G.DispatchEvent(EventCreator::ClickGameReadyBtnBooster_2());
        EXPECT_EQ(choice(), "100");
    }
    EXPECT_EQ(engine::Scene::FindWithTag("ReadyBooster2")->Get<ItemShopBoost>()->type, TYPE_BOOST::Booster2);
}

TEST_F(Boosters, TheQuestionMarkExplainsWithoutChoosing) {
    visit.Tap("Booster2/btnInfo");
    visit.Until("opened ItemInfo");
    EXPECT_EQ(choice(), "000");
}
