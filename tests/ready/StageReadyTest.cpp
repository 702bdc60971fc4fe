/*
 * Opens the ready panel for accounts in different states and checks what it shows, what a start
 * writes down for the later result, and where coins, boosters and purchases end up. Each test has
 * a visit of its own, opens a stage, and then alternates taps with waits for named events.
 * Choosing a booster takes its coins from G.MONEY at once and closing the panel gives them back,
 * which several of the sums below rely on.
 */
#include "AtTheStart.h"
#include "engine/platform/services/Ads.h"
#include "flow/cloud/GameData.h"
#include "model/events/EventCreator.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DBattery.h"
#include "panels/modes/ready/PanelGameReadyStage.h"
#include "play/Game.h"

using testing::ElementsAre;
using testing::IsEmpty;

TEST(StageReady, TellsOfTheStageAndOfNoEarlierOne) {
    AtTheStart visit({.cleared = 4});
    // Stage 2 gets its full result before the panel opens, so the mission's mark and the third
    // star have to be lit. Stage 5 has none, and must show nothing of them afterwards.
    GSApi::local().Edit([](PlayerData& player) { player.uAdvStageData.Update(2, true, 999999, 1000, 3, 1); });
    visit.OpenReady(2);
    EXPECT_EQ(visit.TextOf("Awning/Title"), "Stage 2");
    EXPECT_EQ(visit.TextOf("lblStageName"), "Left at the Cow");
    EXPECT_TRUE(visit.Shows("checkMission") && visit.Shows("SprStarOn03") && visit.Shows("starGauge/Star3"));
    EXPECT_FALSE(Game.isFirstPlay);
    visit.CloseReady();

    G.stageId = 5;
    // The control hands back the same panel, so whatever stage 2 has left on it could still be
    // seen. Five frames in, the texts must be hidden rather than old; a second later they are
    // those of stage 5.
    EXPECT_EQ(PanelGameReadyControl::OpenAdv(), visit.panel);
    RunFrames(5);
    EXPECT_FALSE(visit.Shows("Awning/Title") || visit.Shows("lblGoal") || visit.Shows("sprAdRewardIcon"));
    RunSeconds(1);
    EXPECT_EQ(visit.TextOf("Awning/Title"), "Stage 5");
    EXPECT_EQ(visit.TextOf("lblGoal"), G.LOBBY_ADV->stage->descMission);
    EXPECT_FALSE(visit.Shows("checkMission") || visit.Shows("SprStarOn01") || visit.Shows("starGauge/Star1"));
    EXPECT_TRUE(Game.isFirstPlay);
    EXPECT_THAT(visit.Complaints(), IsEmpty());
}

TEST(StageReady, SpaceStartsTheRunAndNotesWhatItsResultIsComparedWith) {
    AtTheStart visit({.cleared = 9});
    // Read before the run, as totalStarBeforAdv must hold the sum from before the start.
    const int stars = G.ME->totalStar;
    visit.OpenReady(10);
    visit.Take("key space");
    visit.Until("opened gameLoadingStage10");
    // Nothing but the stage number was given, so the boss mode must follow from stage 10.
    EXPECT_EQ(Game.gameMode, TYPE_GAME_MODE::adventureBoss);
    EXPECT_EQ(Game.usedBoost, "000");
    EXPECT_TRUE(Game.isFirstPlay);
    EXPECT_EQ(G.curPlayingAdvStage, 10);
    EXPECT_EQ(UserStorage::Game::lastPlayedStageId(), 10);
    EXPECT_EQ(G.ME->totalStarBeforAdv, stars);
    EXPECT_THAT(G.ME->missionClearBeforeAdv, ElementsAre(false));
}

TEST(StageReady, WithoutAKeyTheKeyPanelOpensInstead) {
    AtTheStart visit({.cleared = 4, .coins = 700});
    visit.OpenReady(5);
    visit.Tap("Booster1");
    // The keys go only after the panel is open and a booster is chosen, so it is the start itself
    // that has to notice. The server still has all 700 coins, since the choice has not been paid
    // for there.
    G.BATTERY->infoList.at(TYPE_BATTERY::normal).count = 0;
    visit.Tap("btnStart");
    visit.Until("opened batteryNormal");
    EXPECT_EQ(visit.OnTheServer().coin, 700);
}

TEST(StageReady, ClosedInAnyFrameOfItsOpeningItLeavesNothingUp) {
    AtTheStart visit;
    // Each round closes the panel one frame later, from 0 to 19 frames after its opening. The
    // start that follows at once must not begin a run from a panel that is closing.
    for (int frames = 0; frames < 20; ++frames) {
        const Ref<PanelGameReadyBase> panel = PanelGameReadyControl::OpenAdv();
        RunFrames(frames);
        G.DispatchEvent(EventCreator::ClickGameReadyBtnClose());
        G.DispatchEvent(EventCreator::ClickGameStartBtn());
        RunSeconds(1);
        ASSERT_TRUE(visit.ComesToRest()) << frames;
        ASSERT_FALSE(panel->object().activeSelf()) << frames;
    }
    EXPECT_FALSE(visit.Heard("scene GameLoading"));
}

TEST(StageReady, TheVideoGivesTheBoosterThatItShowedOncePerOpening) {
    AtTheStart visit({.cleared = 14, .coins = 1500});
    visit.OpenReady(5);
    for (const char* slot : {"Booster1", "Booster2", "Booster3"}) visit.Tap(slot);
    // The three boosters use up exactly 1500 coins, so whichever the video gives has already been
    // paid for.
    ASSERT_EQ(G.MONEY->coin, 0);

    engine::AdNetwork::Get().showing.outcome = engine::Outcome::refused;
    visit.Tap("btnVideo");
    visit.Until("opened adError");
    visit.Escape();
    EXPECT_EQ(G.MONEY->coin, 0);
    RunSeconds(3);

    engine::AdNetwork::Get().showing.outcome = engine::Outcome::done;
    // Read before the tap, because the prize must be the one on show. The last character of the
    // sprite's name is its number: '2' becomes 2 and stands for reward type 22. This works for a
    // single digit only.
    const int won = visit.panel->sprAdRewardIcon->spriteName().back() - '0';
    visit.Tap("btnVideo");
    visit.Until("opened adRewardConfirm");
    visit.Escape();
    visit.Until("closed adRewardConfirm");
    EXPECT_EQ(G.ME->GetItemCount(static_cast<TYPE_REWARD>(20 + won)), 1);
    EXPECT_EQ(visit.panel->booster->GetBoosterInfoForServer(), "111");
    // The won booster takes the place of a paid one: its 500 coins come back while all three slots
    // stay chosen. Closing the panel then returns the other 1000, which makes 1500 again.
    EXPECT_EQ(G.MONEY->coin, 500);
    EXPECT_FALSE(visit.Shows("btnVideo"));

    visit.CloseReady();
    EXPECT_EQ(G.MONEY->coin, 1500);
    visit.OpenReady(5);
    EXPECT_TRUE(visit.Shows("btnVideo"));
}

TEST(StageReady, NoAdsIsOnOfferUntilItIsBought) {
    AtTheStart visit({.cleared = 4, .coins = 700});
    visit.OpenReady(5);
    visit.Tap("Booster1");
    RunSeconds(0.5);
    visit.Tap("btnNoAds");
    visit.Until("card opened Checkout");
    RunSeconds(0.5);
    visit.Tap("btnCancel");
    visit.Until("opened purchaseError");
    visit.Escape();
    visit.Until("closed purchaseError");
    EXPECT_FALSE(GameData::instance().IsPurchasedNoAds());

    visit.Tap("btnNoAds");
    visit.Until("card opened Checkout");
    RunSeconds(0.5);
    visit.Tap("btnBuy");
    ASSERT_TRUE(visit.WaitFor([] { return GameData::instance().IsPurchasedNoAds(); }));
    visit.Until("opened packagePurchaseResult");
    for (int panels = 0; panels < 3; ++panels) {  // the cards, the thanks, and the ready panel itself
        RunSeconds(2);
        visit.Escape();
    }
    visit.Until("closed gameReadyStage");
    // The bought offer is looked for beyond x = 300, where it has moved aside. The coins are back
    // at 700 because closing the panel has returned those of the booster.
    EXPECT_GT(visit.panel->widNoAds->localPosition().x, 300);
    EXPECT_EQ(G.MONEY->coin, 700);
}

TEST(StageReady, TheViewsFollowTheChoiceOfCarAndPet) {
    AtTheStart visit({.hasAllUnits = true});
    visit.OpenReady(4);
    // With every unit owned, the last of each list is there to change to.
    const DCar car = G.ME->purchasedCarList.back();
    const DPet pet = G.ME->purchasedPetList.back();
    const Ref<Object> oldModel = visit.panel->plimboView->model();
    G.ME->SetCar(car);
    G.DispatchEvent(EventCreator::ChangeMyPlimboOnUI());
    G.ME->SetPet(pet);
    G.DispatchEvent(EventCreator::ChangeMyPetOnUI());
    RunFrames();
    // The reference turns false when its object is destroyed, so this asks for more than a hidden
    // old model.
    EXPECT_FALSE(oldModel);
    EXPECT_EQ(visit.panel->plimboView->GetMID(), car.mid);
    EXPECT_EQ(visit.panel->petView->GetMID(), pet.mid);
    EXPECT_EQ(visit.TextOf("btnCar/Text"), car.name);
    EXPECT_EQ(visit.TextOf("btnPet/Text"), pet.name);
}

TEST(StageReady, OpensTheFriendsOnTop) {
    AtTheStart visit;
    visit.OpenReady(1);
    visit.panel.As<PanelGameReadyStage>()->OnClick_Invite();
    visit.Until("opened friends");
    visit.Escape();
    visit.Until("closed friends");
    // The friends lie over the ready panel, which must still be there once they close.
    EXPECT_TRUE(visit.panel->object().activeSelf());
}
