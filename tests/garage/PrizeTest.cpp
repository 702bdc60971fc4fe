/*
 * Claims the last unit of a collection group through the inventory panel and checks the outcome in
 * the panel, the wallet and the stored collection. A Collector draws its units in the constructor,
 * before the lobby is entered, and the tests then tap and wait for named events. Its destructor
 * fails the test over any complaint.
 */
#include "garage/Collector.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "model/records/DBadge.h"
#include "model/records/DMoney.h"

namespace {

struct Set {
    const UnitKind* kind;
    Drawn drawn;
    int prize;
};

class Prize : public testing::TestWithParam<Set> {};

TEST_P(Prize, IsClaimedOnceHoweverOftenItIsTappedAndKept) {
    const auto& [kind, drawn, prize] = GetParam();
    Collector player(drawn);
    EXPECT_EQ(G.BADGE->carCollection + G.BADGE->petCollection, 1);
    const int coins = G.MONEY->coin, gems = G.MONEY->cube;
    player.Enter(*kind);
    player.Look(prize);
    // Held from before the claim, to tell afterwards whether the same model object has outlived
    // it.
    const Ref<Object> model = player.panel->invenDetailInfo->modelView->model();

    player.Tap("btnReward");
    player.panel->collectionlevelGuage->btnReward->OnClick();  // a second finger, before anything covers it
    player.Take("tap btnReward");
    player.Until("opened invenReward");
    EXPECT_EQ(Visit::TextOf("itemInfo/lblTitle"), player.panel->GetRewardInvenData()->GetName());
    EXPECT_EQ(player.Offer(), "btnGatcha") << "the collection waits for the card to go";
    player.Tap("Buttons/btnClose");
    player.Until("closed invenReward");

    ASSERT_TRUE(player.panel);
    EXPECT_EQ(player.Offer(), "btnSelect");
    EXPECT_EQ(player.Marks(), "*****");
    EXPECT_TRUE(model);
    EXPECT_TRUE(player.Sees("Complete"));
    EXPECT_FALSE(player.Sees(fmt::format("Unit{}", prize), "rewardMark"));
    EXPECT_THAT(Visit::TextOf("SetSkill/On/Desc"), HasSubstr("250%"));
    EXPECT_EQ(player.panel->invenGroupList->GetData(1)->level, 5);
    player.Leave();

    player.ComeBack();
    EXPECT_TRUE(kind->owns(prize));
    // The first unit, three drawn ones and the prize: 1 + 3 + 1 = 5.
    EXPECT_EQ(kind->ownedCount(), 5);
    // Read after a restart, so neither press may have cost or paid anything.
    EXPECT_EQ(std::pair(int(G.MONEY->coin), int(G.MONEY->cube)), std::pair(coins, gems));
    EXPECT_EQ(G.BADGE->carCollection + G.BADGE->petCollection, 0);
    player.Enter(*kind);
    EXPECT_FALSE(player.Sees("btnReward"));
}
INSTANTIATE_TEST_SUITE_P(CarsAndPets, Prize,
                         testing::Values(Set{&UnitKind::cars, {.cars = {2, 3, 37}}, 5},
                                         Set{&UnitKind::pets, {.pets = {2, 46, 78}}, 61}),
                         [](const auto& row) { return engine::EnumName(row.param.kind->rewardType); });

// After two claims the panel shows model 10, but the car in use must stay the 3 that was selected
// before them, also after a restart.
TEST(Prizes, AClaimDoesNotUndoTheChoiceBeforeIt) {
    Collector player({.cars = {2, 3, 4, 6, 7, 8, 9}});
    player.Enter();
    player.Look(3);
    player.Tap("btnSelect");
    for (const char* group : {"Group1", "Group2"}) {
        player.Tap(group);
        player.Tap("btnReward");
        player.Until("opened invenReward");
        player.Escape();
        player.Until("closed invenReward");
    }
    EXPECT_EQ(player.shownModel(), 10);
    EXPECT_EQ(G.ME->car()->pid, 3);
    player.Leave();
    player.ComeBack();
    EXPECT_EQ(G.ME->car()->pid, 3);
}

// Car 37 is lacking from the set that earns car 5 in the suite above, so the claim event, sent
// without its button, must grant nothing.
TEST(Prizes, ARefusedClaimClosesTheCollection) {
    Collector player({.cars = {2, 3}});
    player.Enter();
    G.DispatchEvent(EventCreator::ClickCollectionRewardBtn());
    EXPECT_TRUE(player.ComesToRest());
    EXPECT_FALSE(UnitKind::cars.owns(5));
}

}  // namespace
