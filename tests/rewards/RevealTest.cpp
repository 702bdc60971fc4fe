#include "Rewards.h"
#include "model/settings/UserStorage.h"
#include "panels/rewards/confirm/ChestPanels.h"
#include "panels/rewards/confirm/PanelTournamentRewardConfirm.h"
#include "panels/rewards/confirm/RewardPanels.h"

namespace {

using PopupControl::OpenPopup;

class Reveal : public testing::Test {
protected:
    void TearDown() override {
        EXPECT_FALSE(PopupControl::IsBlockOpened());
        EXPECT_THAT(Visit::Complaints(), testing::IsEmpty());
    }

    static double Now() { return engine::Time::Now(engine::Clock::real); }

    Visit visit{{}, Visit::StopAt::title};
    const DReward coins{TYPE_REWARD::coin, 0, 500};
};

TEST_F(Reveal, CardAndButtonComeTogetherAfterTwoSeconds) {
    OpenPopup<PanelAdvChapterClearReward>(TYPE_POPUP::advChapterClearReward)->Init(coins);
    RunSeconds(1.9);
    EXPECT_TRUE(Shows("objChest") && PopupControl::IsBlockOpened());
    EXPECT_FALSE(Shows("objCard") || Shows("Buttons/btnClose"));
    RunSeconds(0.2);
    EXPECT_TRUE(Shows("objCard") && Shows("Buttons/btnClose"));
    EXPECT_FALSE(Shows("objChest"));
    EXPECT_EQ(Visit::TextOf("lblItemAmount"), "+500");
}

TEST_F(Reveal, NoInputCutsAChestShortOrTellsItsOpenerTwice) {
    for (int seed = 0; seed < 12; ++seed) {
        const double start = Now();
        std::vector<double> told;
        const auto panel = OpenPopup<PanelAdvClearReward>(TYPE_POPUP::advClearReward);
        panel->Init(coins);
        panel->onClickClose = [&] {
            told.push_back(Now() - start);
            panel->DestroyWithTween();
        };
        PesterUntil(visit, "closed advClearReward", {ClaimButton}, seed);
        EXPECT_THAT(told, testing::ElementsAre(testing::Ge(1.99))) << seed;
    }
}

TEST_F(Reveal, AChestThatIsTakenAwayFreesTheScreen) {
    const auto panel = OpenPopup<PanelAdvClearReward>(TYPE_POPUP::advClearReward);
    panel->Init(coins);
    RunSeconds(1);
    panel->DestroyWithoutTween();
    RunSeconds(0.5);
}

TEST_F(Reveal, ARacePrizeCannotBeLeftBeforeItsEntrance) {
    const double start = Now();
    OpenPopup<PanelRaceClearReward>(TYPE_POPUP::clearRewardRace5)->Init(coins);
    PesterUntil(visit, "closed clearRewardRace5", {ClaimButton}, 0);
    EXPECT_GT(Now() - start, 0.8);
}

TEST_F(Reveal, AVideoShowsOneCardOrTwo) {
    const DReward gems(TYPE_REWARD::cube, 0, 3);
    for (const std::vector<DReward>& rewards : {std::vector{coins}, {coins, gems}}) {
        const auto panel = OpenPopup<PanelAdRewardConfirm>(TYPE_POPUP::adRewardConfirm);
        panel->Init(rewards);
        visit.Until("opened adRewardConfirm");
        EXPECT_EQ(panel->object().GetAllBelow<ItemInfo>().size(), rewards.size());
        visit.Tap("btnClose");
        visit.Until("closed adRewardConfirm");
    }
}

TEST_F(Reveal, ATournamentDealsItsCardsAndMarksNewUnits) {
    const auto panel = OpenPopup<PanelTournamentRewardConfirm>(TYPE_POPUP::clearRewardRace2);
    panel->Init({coins, {TYPE_REWARD::car, 16, 1}});
    EXPECT_TRUE(UserStorage::HasKey_NewCars(16));
    visit.Tap("btnNext");
    EXPECT_TRUE(PopupControl::IsBlockOpened());
    EXPECT_TRUE(Shows("Card2") && !Shows("Card3"));
    visit.Tap("btnClose");
    visit.Until("closed clearRewardRace2");
}

}  // namespace
