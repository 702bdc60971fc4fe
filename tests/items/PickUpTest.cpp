/*
 * Runs cars over placed items and checks what they hand out, from the touch until the effect wears
 * off. ItemRun gathers the types handed to the car, and TakeItems empties that list, so a check
 * sees just what is new. Timed effects are started through ItemActionManager or UseItem; a new
 * start, the passing of time or a death ends them, and the tests watch for their END events.
 */
#include "engine/assets/Templates.h"
#include "engine/render/MeshRenderer.h"
#include "enginekit/objects/ObjectPool.h"
#include "items/ItemRun.h"
#include "track/build/TrackManager.h"
#include "track/items/FieldItemRandomBox.h"
#include "track/items/ItemActionManager.h"
#include "track/items/ItemCoin.h"
#include "track/items/ItemScore.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Event = PlimboEventType;
using Item = TYPE_ITEM;

int CountItems() {
    return static_cast<int>(engine::Scene::FindComponents<ItemBase>().size());
}

TEST(PickUp, EveryItemIsTakenOnceAndThenGone) {
    const struct {
        char code;
        const char* name;
        Item type;
        Event event;
    } rows[] = {
        {'f', "PI_Coin", Item::coin, Event::COIN},
        {'f', "PI_Coin_Big", Item::coinBig, Event::BIG_COIN},
        {'g', "PI_Score", Item::score, Event::SCORE},
        {'g', "PI_Score_Big01", Item::scoreBig, Event::BIG_SCORE},
        {'g', "PI_Score_Big02", Item::scoreBig, Event::BIG_SCORE},
        {'h', "PI_Battery", Item::battery, Event::BATTERY},
        {'h', "PI_Battery_Big", Item::batteryBig, Event::BATTERY},
        {'p', "PI_ItemShield", Item::shield, Event::START_SHIELD},
        {'p', "PI_ItemScore2X", Item::score2x, Event::START_SCORE2x},
        {'p', "PI_ItemGiant", Item::giant, Event::START_GIANT},
        {'p', "PI_ItemFever", Item::fever, Event::FEVER_START},
        {'p', "PI_ItemMagnet", Item::magnet, Event::START_MAGNET},
    };
    SmallMap map;
    map.Road(1);
    // The items lie in the order of the rows, two blocks apart, because the loop below waits for
    // one event after another in that order.
    for (const auto& row : rows) map.Road(2).Put({row.code, row.name});
    ItemRun run(map.Road(12).Finish());
    ASSERT_EQ(CountItems(), std::ssize(rows));

    for (const auto& row : rows) {
        SCOPED_TRACE(row.name);
        ASSERT_TRUE(run.Until(row.event, 3));
        EXPECT_THAT(run.TakeItems(), ElementsAre(row.type));
    }
    RunSeconds(1.2);
    EXPECT_THAT(run.TakeItems(), IsEmpty());
    EXPECT_EQ(CountItems(), 0);
    EXPECT_EQ(run.score().coin(), 11);
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST(PickUp, APickableOnlyTellsOfItself) {
    // Has to be in place before the map is loaded: the coin's name now builds a PickableItem,
    // which raises its event but adds no score.
    PutContent("templates/GameKit/Items/PI_Coin_Big.yaml",
               "base: GameKit/Items/Pieces/Item\ncomponents: {PickableItem: {tid: 7}}");
    ItemRun run(SmallMap().Road(3).Put({'f', "PI_Coin_Big"}).Road(6).Finish());
    ASSERT_TRUE(run.Until(Event::PICKABLE, 3));
    RunSeconds(1);
    EXPECT_EQ(run.Count(Event::PICKABLE), 1);
    EXPECT_EQ(run.score().score(), 0);
    EXPECT_EQ(CountItems(), 0);
}

TEST(PickUp, ASmallTreatIsTheCarsFavourite) {
    SmallMap map;
    map.Road(4).Put({'g', "PI_Score"}).Road(2).Finish();
    ItemRun run(map, {.car = 2});
    const Ref<ItemScore> treat = engine::Scene::FindComponent<ItemScore>();
    EXPECT_EQ(treat->baseModel->name, "P_Fruit002");
    // A single renderer means that the fruit is the one model in the treat, with no other shown
    // beside it.
    EXPECT_EQ(treat->object().GetAllBelow<engine::MeshRenderer>().size(), 1);
}

TEST(PickUp, AFlightEndsHoweverFarTheCarMovesInAFrame) {
    ItemRun run(SmallMap().Road(8).Put({'p', "PI_ItemRandomBox", "2"}).Road(30).Finish());
    // At 20 frames a second and speed 9 the car moves 0.45 per frame, so a flight that waited for
    // an exact meeting could miss it. The shield inside the box starts once the item has arrived.
    run.SetStep(1.0 / 20);
    run.param().move->SetLockSpeed(9);
    EXPECT_TRUE(run.Until(Event::START_SHIELD, 1.6));
}

TEST(PickUp, ACoinThatIsPlacedAgainStartsOver) {
    ItemRun run(ItemRun::Straight(14));
    const Ref<Object> original = engine::Templates::Load("GameKit/Items/PI_Coin_Big");
    const Ref<ItemCoin> coin = ObjectPool::Spawn(original, Vec3(0, 0, -2))->Get<ItemCoin>();
    const Object& model = *coin->object().FindChild("model");
    const Vec3 rest = model.localPosition();
    ASSERT_TRUE(run.Until([&] { return !ObjectPool::IsSpawned(coin); }, 3));

    while (!ObjectPool::IsSpawned(coin)) ObjectPool::Spawn(original, Vec3(5, 0, 0));
    // The loop above asks the pool until it hands out this very coin again, off to the side. Here
    // it is laid in the car's path.
    coin->object().SetPosition(run.carPosition() + Vec3(0, 0, -2));
    RunFrames(3);
    // Whatever the first pick-up did to the model must be undone when the coin is used again.
    EXPECT_EQ(model.localPosition(), rest);
    EXPECT_EQ(model.localScale(), Vec3(1));
    EXPECT_TRUE(run.Until(Event::BIG_COIN, 2));
}

// Contents 1 to 5 name the item outright: "2" gives a shield though the car forces a giant and the
// fail chance is 1. With "0" or no content the car's forced item is given, unless the fail chance
// strikes, as in the fifth row, where nothing comes.
TEST(RandomBox, OpensOnWhatTheMapOrTheCarOrChanceSays) {
    const struct {
        const char* content;
        Item forced;
        float failProb;
        std::vector<Item> gives;
    } rows[] = {
        {"2", Item::giant, 1, {Item::shield}},  // the map's word holds
        {"3", Item::none, 0, {Item::score2x}},
        {"0", Item::battery, 0, {Item::battery}},
        {"", Item::coinBig, 0, {Item::coinBig}},  // no pool shows it, but it is given
        {"", Item::giant, 1, {}},
        {"5", Item::none, 0, {Item::giant}},
        {"1", Item::none, 0, {Item::fever}},
        {"4", Item::none, 0, {Item::magnet}},
    };
    SmallMap map;
    std::vector<Vec3> places;
    for (const auto& row : rows) places.push_back(map.Road(4).Put({'p', "PI_ItemRandomBox", row.content}).here());
    map.Road(6).Put({'p', "PI_ItemRandomBox"}).Road(12).Finish();
    ItemRun run(map);

    for (size_t i = 0; i < places.size(); ++i) {
        // All the boxes exist by now, so they must read these values as late as their opening.
        // Changing them between two boxes gives each row its own.
        run.setting().randomItemResult = rows[i].forced;
        run.setting().randomItemFailProb = rows[i].failProb;
        const auto box = StageRun::Near<FieldItemRandomBox>(places[i]);
        ASSERT_TRUE(run.Until([&] { return !box->object().activeInHierarchy(); }, 4)) << i;
        EXPECT_EQ(run.TakeItems(), rows[i].gives) << i;
    }

    // The last row left the forced item at none and the fail chance at 0, so chance decides and
    // any type in Game.fieldItems will do.
    ASSERT_TRUE(run.Until(Event::FIELD_ITEM, 4));
    RunSeconds(1.2);
    const std::vector<Item> drawn = run.TakeItems();
    ASSERT_EQ(drawn.size(), 1);
    EXPECT_THAT(Game.fieldItems, testing::Contains(testing::Field(&DFieldItem::type, drawn[0])));
    EXPECT_EQ(CountItems(), 0);
}

TEST(ItemAction, DoubleScoreLastsItsScaledTimeFromTheLastPickUp) {
    ItemRun run(SmallMap().Road(2).Coin().Road(10).Coin().Road(3).Finish());
    ItemActionManager& actions = *run.car().mgrAction;
    run.setting().itemTimeScaleIncr = 0.5f;
    EXPECT_EQ(actions.Create(Item::fever), -1);
    // An increase of 0.5 makes an effect last 1 + 0.5 = 1.5 times as long, so the 1 s asked for
    // below becomes 1.5 s.
    EXPECT_FLOAT_EQ(actions.Create(Item::score2x), 1.5f * actions.GetItemDuration(Item::score2x));

    const int coin = Game.ScoreOf(TYPE_SCORE::itemScore1);
    ASSERT_TRUE(run.Until(Event::COIN));
    EXPECT_EQ(run.score().score(), 2 * coin);
    EXPECT_FLOAT_EQ(actions.Create(Item::score2x, 1), 1.5f);
    // Starting anew ends the running effect with an event of its own. The next end is due 1.5 s
    // from here: not within 1.4 s, but within 1.6 s.
    EXPECT_EQ(run.Count(Event::END_SCORE2x), 1);
    EXPECT_FALSE(run.Until(Event::END_SCORE2x, 1.4));
    EXPECT_TRUE(run.Until(Event::END_SCORE2x, 0.2));

    ASSERT_TRUE(run.Until(Event::COIN));
    EXPECT_EQ(run.score().score(), 3 * coin);
}

TEST(ItemAction, AMagnetReachesFarAndThenAsFarAsTheCarsOwnSkill) {
    const Dict ownMagnet{{"ut", "start"}, {"t1", "changeParam"}, {"t2", "magnet"}, {"p1", 1.5}};
    SmallMap map;
    const auto coinsBeside = [&] {
        // Coins at 0.8, 1.5 and 2.5 to the side measure the reach: the car's own skill gets one of
        // a group and the magnet item two, so the count runs 1, 3, 4.
        for (float side : {0.8f, -1.5f, 2.5f}) map.Put({'f', "PI_Coin", "", {side, 0, 0}});
        return map.Road(2).here();
    };
    map.Road(3);
    const Vec3 first = coinsBeside();
    map.Road(2);
    const Vec3 second = coinsBeside();
    map.Road(3);
    const Vec3 third = coinsBeside();
    ItemRun run(map.Road(3).Finish(), ItemRun::With({{"ab1", ownMagnet}}));

    run.DriveTo(first);
    EXPECT_EQ(run.score().coin(), 1);
    run.car().UseItem(Item::magnet, 1.5f);
    run.mode().mgrTrack->CreateItem(Item::coin, {9, 0, 0}, {});  // as a ram does, which must not end the magnet
    run.DriveTo(second);
    EXPECT_EQ(run.score().coin(), 3);
    run.DriveTo(third);
    EXPECT_EQ(run.Count(Event::END_MAGNET), 1);
    EXPECT_EQ(run.score().coin(), 4);
}

TEST(ItemAction, AGiantGrowsShrinksAndIsSafeForAMoment) {
    ItemRun run(ItemRun::Straight(20));
    const auto size = [&] { return run.car().object().localScale().x; };
    // The second round shows that growth starts from the normal size: 1.5 again and not 1.5 * 1.5
    // = 2.25.
    for (int round = 0; round < 2; ++round) {
        run.car().UseItem(Item::giant, 1);
        RunSeconds(0.6);
        EXPECT_TRUE(run.param().isGiantMode);
        EXPECT_FLOAT_EQ(size(), 1.5f);

        ASSERT_TRUE(run.Until(Event::END_GIANT, 0.5));
        EXPECT_FALSE(run.param().isGiantMode);
        RunSeconds(0.8);
        EXPECT_FLOAT_EQ(size(), 1);
        EXPECT_TRUE(run.param().status->isMomentaryShield());
    }
    EXPECT_NEAR(run.carPosition().y, 0, 0.1);
}

TEST(ItemAction, ADeathEndsThemAllAtOnce) {
    ItemRun run(ItemRun::Straight(20));
    for (Item item : {Item::score2x, Item::magnet, Item::giant}) run.car().UseItem(item);
    RunSeconds(0.2);
    run.car().ProcDead(TYPE_GAMEOVER::instanceDeath);
    // The effects end within ProcDead, in the opposite order to their start.
    EXPECT_THAT(run.Only({Event::END_SCORE2x, Event::END_MAGNET, Event::END_GIANT}),
                ElementsAre(Event::END_GIANT, Event::END_MAGNET, Event::END_SCORE2x));
    // Shrinking needs running time, so the pause after the death has to pass first.
    ASSERT_TRUE(run.Until([] { return !Game.isPaused(); }));
    RunSeconds(0.6);
    EXPECT_EQ(run.car().object().localScale(), Vec3(1));
    EXPECT_FALSE(run.score().doubleScore);
}

}  // namespace
