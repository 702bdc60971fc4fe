/*
 * Checks when abilities become ready and what a use costs under the recharge rules. Zigzag lays a
 * road on which a test can make great or bad turns at will; elsewhere time, energy or a direct
 * call does the charging. Automatic abilities are seen through the coin they give, the fever
 * through its progress, its events and the energy left.
 */
#include "items/ItemRun.h"
#include "track/items/recharge/AbilityRechargeStrategy.h"

namespace {

using Event = PlimboEventType;

// A staircase of corners three blocks apart.
struct Zigzag {
    // An approach point lies one block before its corner, and the turns alternate so that the road
    // can't cross itself.
    explicit Zigzag(size_t count) {
        for (size_t i = 0; i < count; ++i) {
            approaches.push_back(map.Road(2).here());
            corners.push_back(map.Road(1).here());
            i % 2 == 0 ? map.Right() : map.Left();
        }
        map.Road(30).Finish();
    }

    // A weight of 0 taps on the corner itself, 0.5 halfway back to the approach, which is half a
    // block too soon.
    void Take(size_t corner, bool isGreat, StageRun& run) const {
        run.TapAt(glm::mix(corners[corner], approaches[corner], isGreat ? 0 : 0.5f));
    }

    SmallMap map;
    std::vector<Vec3> approaches, corners;
};

// Each step of `script` is a great (G) or a bad (B) turn, a point of energy lost (-), or a heart found (+). The first
// great of a row is no combo yet. `fires` has a mark where the ability has acted after that step.
TEST(Recharge, AnAutomaticAbilityFiresByItsRule) {
    // In the first row the greats at steps 2, 3 and 6 make three combos, as the bad turn costs no
    // count, and steps 7 to 9 make three more. comboMax 2 wants them unbroken: steps 5 and 6, then
    // 7 and 8. comboFail 2 waits for the bad turn that breaks a row of two. A parameter of 0 acts
    // on every combo.
    const struct {
        const char* rule;
        int parameter;
        std::string script, fires;
    } rows[] = {
        {"comboCount", 3, "GGGBGGGGG", ".....x..x"},
        {"comboCount", 0, "GGG", ".xx"},
        {"comboMax", 2, "GGBGGGGG", ".....x.x"},
        {"comboMax", 0, "GGG", ".xx"},
        {"comboFail", 2, "GGBGGGBB", "......x."},
        {"heartRemain", 4, "----++-", ".x..x.."},
        {"none", 1, "GG-+", "...."},
    };
    for (const auto& [rule, parameter, script, fires] : rows) {
        const Zigzag road(script.size());
        const Dict skill{{"ut", "auto"},        {"rt", rule},   {"rp", parameter},
                         {"t1", "instantItem"}, {"t2", "coin"}, {"p1", 1}};
        ItemRun run(road.map, ItemRun::With({{"ab1", skill}}));
        std::string seen;
        for (size_t corner = 0; char step : script) {
            const int before = run.Count(Event::COIN);
            if (step == 'G' || step == 'B') road.Take(corner++, step == 'G', run);
            if (step == '-') run.car().OnEffect_Damage(1);
            if (step == '+') run.car().UseItem(TYPE_ITEM::battery);
            RunFrames(2);
            // Two or more coins in one step show as 2, so firing twice cannot pass for once.
            seen += ".x2"[std::min(run.Count(Event::COIN) - before, 2)];
        }
        EXPECT_EQ(seen, fires) << rule << " " << parameter << ": " << script;
        RestartSession();
    }
}

TEST(Recharge, FeverChargesWithCombosAndDrainsWhileItLasts) {
    const Zigzag road(3);
    ItemRun run(road.map, ItemRun::With({{"feverRT", 3}, {"feverRP", 2}}));
    road.Take(0, true, run);
    road.Take(1, true, run);
    // Two greats are one combo of the two needed, so the charge is half full and a tap must do
    // nothing.
    EXPECT_FLOAT_EQ(run.feverSkill().progress(), 0.5f);
    run.TapFever();
    EXPECT_EQ(run.Count(Event::FEVER_START), 0);

    road.Take(2, true, run);
    RunSeconds(0.3);
    EXPECT_TRUE(run.feverSkill().available());
    run.TapFever();
    ASSERT_EQ(run.Count(Event::FEVER_START), 1);
    RunSeconds(run.param().fever->duration / 4);
    EXPECT_NEAR(run.feverSkill().progress(), 0.75, 0.02);
    ASSERT_TRUE(run.Until(Event::FEVER_END));
    RunFrames(2);
    EXPECT_FALSE(run.feverSkill().available());
    EXPECT_EQ(run.feverSkill().progress(), 0);
}

TEST(Recharge, TimeCountsOnlyWhileTheCarDrives) {
    ItemRun run(ItemRun::Straight(12), ItemRun::With({{"feverRT", 2}, {"feverRP", 2}}));
    RunSeconds(1);
    EXPECT_NEAR(run.feverSkill().progress(), 0.5, 0.03);
    run.param().status->SetStun(0.5f);
    // Stun and pause take up 1 s, which would fill the charge if it counted. Afterwards 0.5 + 1.1
    // / 2 = 1.05 completes it.
    RunSeconds(0.5);
    run.car().OnSign_Pause(true);
    RunSeconds(0.5);
    EXPECT_NEAR(run.feverSkill().progress(), 0.5, 0.04);
    run.car().OnSign_Pause(false);
    RunSeconds(1.1);
    EXPECT_TRUE(run.feverSkill().available());
}

TEST(Recharge, HeartsPayForAUseAsLongAsSomeAreLeft) {
    ItemRun run(ItemRun::Straight(30), ItemRun::With({{"feverRT", 6}, {"feverRP", 2}, {"feverDur", 0.3}}));
    const auto energyAfterPress = [&] {
        run.TapFever();
        RunSeconds(0.4);
        return Game.carEnergy;
    };
    RunSeconds(0.2);
    EXPECT_EQ(energyAfterPress(), 4);
    EXPECT_EQ(energyAfterPress(), 2);
    // With 2 left, the price of 2 would leave none, so the press is refused: the energy goes 6, 4,
    // 2 and stays.
    EXPECT_EQ(energyAfterPress(), 2);
    EXPECT_EQ(run.Count(Event::FEVER_START), 2);

    run.car().mgrAbility->SetFullCharge();  // one that is free
    RunSeconds(0.2);
    EXPECT_EQ(energyAfterPress(), 2);
    EXPECT_EQ(run.Count(Event::FEVER_START), 3);
    EXPECT_FALSE(run.feverSkill().available());
    run.car().UseItem(TYPE_ITEM::battery);
    EXPECT_TRUE(run.feverSkill().available());
}

TEST(Recharge, AFullChargeMakesEveryRuleReadyAndAUseEmptiesIt) {
    ItemRun run(ItemRun::Straight(12));
    RunFrames(5);
    using enum TYPE_ABILITY_RECHARGE;
    for (TYPE_ABILITY_RECHARGE rule : {count, time, comboCount, comboMax, heartRemain, comboFail}) {
        // These strategies are made apart from the car's abilities, so the test calls Update
        // itself. count gets 0 and the others 5, which leaves them all unready at first.
        const auto strategy = AbilityRechargeStrategy::Create(rule, rule == count ? 0 : 5, run.param());
        SCOPED_TRACE(strategy->ToString());
        EXPECT_FALSE(strategy->available());
        strategy->SetFullCharge();
        strategy->Update();
        EXPECT_TRUE(strategy->available());
        strategy->Use();
        EXPECT_FALSE(strategy->available());
        EXPECT_EQ(strategy->progress(), 0);
    }
}

TEST(Recharge, AScaleShortensWhatAChargeTakes) {
    const Zigzag road(3);
    for (const int rule : {3, 4}) {  // combos in all, and in a row
        RestartSession();
        ItemRun run(road.map, ItemRun::With({{"feverRT", rule}, {"feverRP", 5}}));
        // Half of 5 is 2.5, and two combos must be enough: the third great brings the second
        // combo.
        run.feverSkill().SetRechargeScale(0.5f);
        for (size_t corner = 0; corner < 3; ++corner) {
            EXPECT_FALSE(run.feverSkill().available()) << rule;
            road.Take(corner, true, run);
        }
        EXPECT_TRUE(run.feverSkill().available()) << rule;
    }
}

}  // namespace
