#include "items/ItemRun.h"
#include "model/G.h"
#include "model/events/EventCreator.h"
#include "server/balance/Units.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Event = PlimboEventType;
using Item = TYPE_ITEM;

Dict Skill(const char* use, const char* action, Value target, float p1, float p2 = 0, int uses = 1) {
    return {{"ut", use}, {"rt", "count"}, {"rp", uses}, {"t1", action}, {"t2", target}, {"p1", p1}, {"p2", p2}};
}

TEST(Ability, AnInstantItemIsHandedOverAtItsChance) {
    const struct {
        Item item;
        float p1, p2;
        std::vector<Item> gives;
    } rows[] = {
        {Item::coin, 1, 0, {Item::coin}},
        {Item::coin, 0, 0, {}},
        {Item::coinBig, 1, 0, {Item::coinBig}},
        {Item::score, 1, 0, {Item::score}},
        {Item::scoreBig, 1, 0, {Item::scoreBig}},
        {Item::batteryBig, 1, 0, {Item::batteryBig}},
        {Item::battery, 1, 1, {}},
        {Item::battery, 1, 3, {Item::battery}},
        {Item::battery, 1, 9, {Item::battery, Item::battery, Item::battery}},
        {Item::shield, 1, 0, {Item::shield}},
        {Item::score2x, 0, 2, {}},
        {Item::score2x, 1, 2, {Item::score2x}},
        {Item::giant, 1, 2, {Item::giant}},
        {Item::magnet, 0, 2, {Item::magnet}},  // these two take no chance
        {Item::fever, 0, 0, {Item::fever}},
        {Item::randomBooster, 1, 0, {Item::giant}},
        {Item::startBoost, 1, 0, {}},
    };
    ItemRun run(ItemRun::Straight(12));
    run.setting().randomItemResult = Item::giant;
    for (const auto& [item, p1, p2, gives] : rows) {
        run.car().mgrAbility->Create(Skill("auto", "instantItem", engine::EnumName(item), p1, p2));
        RunFrames(3);
        EXPECT_EQ(run.TakeItems(), gives) << engine::EnumName(item) << " " << p1 << " " << p2;
    }
}

TEST(Ability, AnEffectIsWaitedOutBeforeTheNext) {
    ItemRun run(ItemRun::Straight(20));
    run.car().mgrAbility->Create(Skill("auto", "instantItem", "fever", 4, 0.5f, 2));
    RunSeconds(0.4);
    EXPECT_FLOAT_EQ(run.param().fever->speedMax, 4);
    EXPECT_EQ(run.Count(Event::FEVER_START), 1);
    RunSeconds(1);
    EXPECT_EQ(run.Count(Event::FEVER_START), 2);

    run.car().mgrAbility->Create(Skill("auto", "instantItem", "shield", 1, 0, 2));
    RunSeconds(0.5);
    EXPECT_EQ(run.Count(Event::START_SHIELD), 1);
    run.car().DestroyShield();
    RunFrames(2);
    EXPECT_EQ(run.Count(Event::START_SHIELD), 2);
}

TEST(Ability, ObstaclesNearbyBecomeItemsOrDoNoHarm) {
    SmallMap map;
    map.Road(3).Obstacle("PO_T1_001_Cone").Road(4).Obstacle("PO_T1_001_Cone").Road(6).Obstacle("PO_T1_001_Cone");
    ItemRun run(map.Road(3).Finish(), ItemRun::With({{"ab1", Skill("auto", "convertObsToItem", "coin", 4)},
                                                     {"ab2", Skill("auto", "obsIgnore", 0, 1, 3.2f)}}));
    ASSERT_TRUE(run.Until(Event::BATTERY_DAMAGE));
    EXPECT_LT(run.carPosition().z, -12);
    EXPECT_EQ(run.Count(Event::CHANGE_OBSTACLE_INTO_ITEM), 1);
    EXPECT_EQ(run.score().coin(), 1);
}

TEST(Ability, PerfectTurnsEndEvenWhenTheButtonIsPressedAgainMeanwhile) {
    ItemRun run(ItemRun::Straight(20), ItemRun::With({{"ab1", Skill("start", "changeParam", "actionPerfect", 0.25f)},
                                                      {"ab2", Skill("click", "actionPerfect", 0, 1, 1)}}));
    run.car().UseAbility();
    RunSeconds(0.5);
    run.car().UseAbility();  // it has no charge left, and fires all the same
    RunSeconds(0.8);
    EXPECT_EQ(run.setting().actionPerfectProb, 1);
    RunSeconds(0.3);
    EXPECT_EQ(run.setting().actionPerfectProb, 0.25f);

    run.car().UseAbility();
    run.car().mgrAbility->CancelActive();
    RunFrames();
    EXPECT_EQ(run.setting().actionPerfectProb, 0.25f);
}

TEST(Ability, TwoThatMakeTurnsPerfectLeaveTheCarItsOwnChance) {
    ItemRun run(ItemRun::Straight(12), ItemRun::With({{"ab1", Skill("click", "actionPerfect", 0, 1, 0.3f)},
                                                      {"ab2", Skill("click", "actionPerfect", 0, 1, 0.6f)}}));
    run.car().UseAbility();
    EXPECT_EQ(run.setting().actionPerfectProb, 1);
    RunSeconds(0.7);
    EXPECT_EQ(run.setting().actionPerfectProb, 0);
}

// Every number of the setting that a skill can change, by target.
std::map<TYPE_ABILITY_PARAM, float> Changeable(CarSetting s) {
    const float values[] = {s.colliderScaleIncr,
                            s.comboSpeedScale,
                            float(s.jumpCountMax),
                            s.obstacleIgnoreProb,
                            s.actionPenaltySpeedScale,
                            s.actionScale,
                            s.actionPerfectProb,
                            s.finalScoreScaleIncr,
                            s.energyScoreScaleIncr,
                            s.incrEnergyProb,
                            float(s.reviveCountMax),
                            float(s.reviveEnergy),
                            s.speedMaxIncr,
                            s.jumpDownSpeedScale,
                            s.comboCancelIgnoreProb,
                            float(s.incrStartEnergyAmount),
                            float(s.feverCancelIgnore),
                            s.reviveProb,
                            float(s.energyScoreIncr),
                            s.incrStartEnergyAmountProb,
                            s.coinGetScale,
                            float(s.comboCancelIgnoreCount),
                            s.slopeAccScale,
                            s.slopeDecScale,
                            s.feverTimeScaleIncr,
                            s.obstacleEffectScale[12],
                            s.obstacleCrashProb[12],
                            s.itemTimeScaleIncr,
                            s.feverSpeedScaleIncr,
                            s.gravityIncr,
                            float(s.boosterEnergyIncr),
                            s.boosterFeverDuration,
                            float(s.boosterComboIncr),
                            float(s.randomItemResult),
                            s.randomItemFailProb};
    std::map<TYPE_ABILITY_PARAM, float> byTarget;
    for (int target = 1; float value : values) byTarget[TYPE_ABILITY_PARAM(target++)] = value;
    return byTarget;
}

// What one skill at the start does to the car, which is put back afterwards.
std::map<TYPE_ABILITY_PARAM, float> ChangesBy(const Dict& skill, ItemRun& run) {
    const CarSetting before = run.setting();
    AbilityManager abilities(run.car());
    abilities.Create(skill);
    abilities.ExecuteChangeParam();
    auto changes = Changeable(std::exchange(run.setting(), before));
    for (const auto& [target, value] : Changeable(before)) changes[target] -= value;
    std::erase_if(changes, [](const auto& change) { return change.second == 0; });
    return changes;
}

TEST(Ability, EachTargetChangesItsOwnValueAndNoOther) {
    ItemRun run(ItemRun::Straight(6));
    for (const auto& [name, target] : engine::EnumMembers<TYPE_ABILITY_PARAM>()) {
        EXPECT_THAT(ChangesBy(Skill("start", "changeParam", name, 1, 12.7f), run),
                    ElementsAre(testing::Pair(TYPE_ABILITY_PARAM(target), 1)))
            << name;
    }
    EXPECT_THAT(ChangesBy(Skill("start", "changeParam", "jumpCount", -0.5f), run),
                ElementsAre(testing::Pair(TYPE_ABILITY_PARAM::jumpCount, -1)));
    EXPECT_THAT(ChangesBy(Skill("start", "changeParam", 99, 1), run), IsEmpty());
}

TEST(Ability, WhatDescribesNoneIsNamedAndPassedOver) {
    ItemRun run(ItemRun::Straight(6));
    TakeComplaints();
    for (const char* json :
         {R"({"ut":1,"rt":1,"rp":1,"t1":9,"t2":203,"p1":1})", R"({"ut":1,"t1":2,"t2":203,"p1":1})",
          R"({"ut":"often","rt":1,"t1":2,"t2":203,"p1":1})", R"({"ut":0,"t1":1,"p1":1})", "[]", "{"}) {
        run.car().mgrAbility->Create(json);
        EXPECT_THAT(TakeComplaints(), ElementsAre(testing::HasSubstr(std::string("AbilityManager:: ") + json)));
    }
    run.car().mgrAbility->Create(R"( {"ut":"1","rt":"1","rp":"1","t1":"2","t2":"203","p1":"1"} )");
    RunFrames(2);
    EXPECT_THAT(run.TakeItems(), ElementsAre(Item::coin));
}

std::vector<Dict> SkillsOfTheServer() {
    std::vector<Dict> skills;
    const auto add = [&](const CUnitSkillSet& set, bool all) {
        if (set.count > 0) skills.push_back(set.sab1.ToJson(all));
        if (set.count > 1) skills.push_back(set.sab2.ToJson(all));
    };
    for (const auto& [car, set] : Balance::CAR_SKILLS()) add(set, true);
    for (const auto& [group, levels] : Balance::CAR_GROUP_SKILLS()) {
        for (const CUnitSkillSet& set : levels) add(set, false);
    }
    for (const auto& [group, levels] : Balance::PET_GROUP_SKILLS()) {
        for (const CUnitSkill& skill : levels) skills.push_back(skill.ToJson(false));
    }
    return skills;
}

TEST(Ability, EverySkillThatTheServerGivesDoesSomething) {
    ItemRun run(ItemRun::Straight(6));
    TakeComplaints();
    for (const Dict& skill : SkillsOfTheServer()) {
        SCOPED_TRACE(Value(skill).AsText());
        if (skill["ut"].AsInt() == 0) {
            EXPECT_EQ(ChangesBy(skill, run).size(), 1);
            continue;
        }
        AbilityManager abilities(run.car());
        abilities.Create(skill);
        // Whatever may charge it: a long combo that breaks, the last heart, and the button.
        for (int combo = 1; combo <= 10; ++combo) G.DispatchEvent(EventCreator::ActionComboEvent(Vec3(0), combo));
        G.DispatchEvent(EventCreator::ActionComboFailEvent(Vec3(0)));
        run.param().energy->Reset(3);
        run.car().OnEffect_Damage(1);
        abilities.Update();
        abilities.ExecuteActive();
        EXPECT_EQ(run.TakeItems().size(), 1);
    }
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

}  // namespace
