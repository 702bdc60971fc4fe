// Points, coins, combos and missions, as a real run's managers count them.
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "play/Runs.h"
#include "play/score/ActionLogger.h"
#include "play/score/ComboParam.h"
#include "play/score/MissionManager.h"
#include "play/score/PerfectClearChecker.h"
#include "play/score/ScoreManager.h"

namespace {

using namespace EventCreator;

const Vec3 Here(0);

// Runs a real stage with a price table of its own. Nearly every price differs, so a wrong kind
// shows in the sum, and the announced points are added up apart from the manager's score to
// compare the two.
struct Score : Test, engine::Tracked {
    Score() {
        using enum TYPE_SCORE;
        // The run is a member and has started before this body, so whatever prices it brought are
        // replaced here.
        Game.scores.clear();
        for (auto [type, points] : {std::pair(turn2, 20),
                                    {turn3, 50},
                                    {turnFinal, 40},
                                    {combo, 30},
                                    {comboLimit, 300},
                                    {itemScore1, 1},
                                    {itemScore2, 10},
                                    {itemRandom, 5},
                                    {npcPress, 7},
                                    {heart, 1000}}) {
            Game.scores[type].score = points;
        }
        G.ED->AddEventListener<EScoreEvent>(INCR_SCORE, {this, [this](auto& e) { announced += e.added; }});
    }

    // Events are handled during the dispatch, so the difference is complete when it returns.
    int PointsFor(EventBase& event) {
        const int before = score.score();
        G.DispatchEvent(event);
        return score.score() - before;
    }

    // Has to stay before the two references, which are taken from it in the order of declaration.
    StageRun run{Straight()};
    ScoreManager& score = *run.mode().mgrScore;
    ParamControl& car = run.mode().ctlCarParam();
    int announced = 0;
};

TEST_F(Score, EveryDeedHasItsPriceAndAllButAccuracyCanBeDoubled) {
    for (const int times : {1, 2}) {
        score.doubleScore = times == 2;
        // The 7 for accuracy is added once, whatever the factor: 57 points, then 107 when doubled.
        EXPECT_EQ(PointsFor(ActionTurnEvent(Here, ACTION_RESULT::great, 7, false)), 7 + 50 * times);
        EXPECT_EQ(PointsFor(ActionTurnEvent(Here, ACTION_RESULT::good, 0, false)), 20 * times);
        // Three times the combo price of 30.
        EXPECT_EQ(PointsFor(ActionComboEvent(Here, 3)), 90 * times);
        // Twelve times 30 would be 360, so the limit of 300 holds, and doubling makes it 600.
        EXPECT_EQ(PointsFor(ActionComboEvent(Here, 12)), 300 * times) << "the limit comes before the doubling";
        EXPECT_EQ(PointsFor(HitScoreEvent(Here, TYPE_ITEM::scoreBig)), 10 * times);
        EXPECT_EQ(PointsFor(HitCoinEvent(Here, TYPE_ITEM::coin)), 1 * times);
        // A magnet has no price of its own and is paid as itemRandom.
        EXPECT_EQ(PointsFor(HitItemEvent(Here, TYPE_ITEM::magnet, 3.f)), 5 * times);
        EXPECT_EQ(PointsFor(PressObstacleEvent(Here, 0, 0, SoundType::None)), 7 * times);
    }
    EXPECT_EQ(announced, score.score());
    // Doubling is still on from the last round, yet the final bonus stays at 40.
    EXPECT_EQ(PointsFor(FireSignResult(true, false)), 40) << "nor is the bonus";
}

TEST_F(Score, AKindThatTheTableLacksIsWorthNothing) {
    EXPECT_EQ(PointsFor(ActionTurnEvent(Here, ACTION_RESULT::bad, 0, false)), 0);
    // Worth nothing also means that no event is sent, not one with zero points.
    EXPECT_EQ(run.Count(INCR_SCORE), 0);
    Game.scores.clear();
    EXPECT_EQ(PointsFor(HitCoinEvent(Here, TYPE_ITEM::coin)), 0);
    // The coin itself is counted even when the table gives no points for it.
    EXPECT_EQ(score.coin(), 1);
}

// The combo gives 30 and the direct gift 10. Taking 4 leaves 36, without doubling; taking 30 finds
// only 6 of the gift left and stops at 30. The announcements say 30 + 10 - 4 - 6, so they must
// carry what was really taken.
TEST_F(Score, APenaltyTakesOnlyWhatWasGivenDirectly) {
    PointsFor(ActionComboEvent(Here, 1));
    score.IncrScore(10, true);
    score.doubleScore = true;
    score.IncrScore(-4, false);
    EXPECT_EQ(score.score(), 36);
    score.IncrScore(-30, false);
    EXPECT_EQ(score.score(), 30);
    EXPECT_EQ(announced, 30);
}

TEST_F(Score, BonusCoinsCarryTheirFractions) {
    // A big coin is worth 10 and brings 1.5 more. The first pays 11 and keeps the half; with it
    // the second pays 12, which makes 23. Dropping the fraction each time would end at 22.
    car.setting->coinGetScale = 0.15f;
    PointsFor(HitCoinEvent(Here, TYPE_ITEM::coinBig));
    EXPECT_EQ(score.coin(), 11);
    PointsFor(HitCoinEvent(Here, TYPE_ITEM::coinBig));
    EXPECT_EQ(score.coin(), 23);
}

TEST_F(Score, AHeartFillsTheCarAndWhatIsLeftOverScores) {
    struct Case {
        TYPE_ITEM heart;
        int before, after, points;
    };
    using enum TYPE_ITEM;
    // The car holds 6 at most and a battery adds 2. From 5 only half of it fits, but that scores
    // nothing; a full car turns it into 1000 points. The big one fills the car from 1 in one go,
    // and pays 1000 at 4 or 5 and 2000 when nothing is missing.
    for (const Case each : {Case{battery, 3, 5, 0},
                            {battery, 5, 6, 0},
                            {battery, 6, 6, 1000},
                            {batteryBig, 1, 6, 0},
                            {batteryBig, 4, 6, 1000},
                            {batteryBig, 5, 6, 1000},
                            {batteryBig, 6, 6, 2000}}) {
        car.energy->Reset(each.before);
        EXPECT_EQ(PointsFor(HitBatteryEvent(Here, each.heart)), each.points) << each.before;
        EXPECT_EQ(car.energy->remains, each.after);
    }
}

TEST_F(Score, AComboCountsFirstGreatTouchesAndUsesUpItsProtection) {
    constexpr int Good = 1, Great = 2;
    ComboParam& combo = *car.combo;
    combo.CalcCombo(Great, true);
    // The second great result is not a first touch and adds nothing. The count is 0 after one
    // great turn because it rests at -1 without a combo.
    combo.CalcCombo(Great, false);
    EXPECT_EQ(combo.count, 0);

    // Two breaks are forgiven: the poor turn and the reset each use up one, and the count goes
    // from 0 to 1 instead of back.
    car.setting->comboCancelIgnoreCount = 2;
    combo.CalcCombo(Good, true);
    combo.Reset();
    EXPECT_EQ(combo.count, 1);
    EXPECT_EQ(run.Count(COMBO_FAIL), 0);

    // The protection is gone, so this third break ends the combo and is told once.
    combo.CalcCombo(Good, false);
    EXPECT_EQ(combo.count, -1);
    EXPECT_EQ(run.Count(COMBO_FAIL), 1);
}

TEST_F(Score, EachMissionHearsOnlyItsOwnEvents) {
    using enum TYPE_ADVENTURE_MISSION;
    MissionManager& missions = *run.mode().mgrMission;
    // What the events below must add up to: coins 1 + 10 + 1 = 12, the best combo of 5, 8 and 3,
    // one fever, and no heart.
    for (auto [type, reached] : {std::pair(coinItem, 12), {comboMax, 8}, {feverUse, 1}, {heartRemain, 0}}) {
        const auto mission = MakeChecked<DAdventureMission>();
        mission->type = type;
        mission->limit = reached;
        // Each Init has to count afresh: fever is used in every round, yet the third one reaches 1
        // and not 3.
        missions.Init(mission);
        for (int combo : {5, 8, 3}) G.DispatchEvent(ActionComboEvent(Here, combo));
        for (auto coin : {TYPE_ITEM::coin, TYPE_ITEM::coinBig, TYPE_ITEM::coin}) PointsFor(HitCoinEvent(Here, coin));
        G.DispatchEvent(FeverStartEvent(Here, 1.f));
        EXPECT_EQ(missions.GetMissionTracker(type)->score(), reached);

        std::string results;
        for (const bool atLeast : {true, false}) {
            mission->isGT = atLeast;
            // The limit is changed on the mission that the manager already has, from one below the
            // count to one above. "At least" gives 110 and "at most" gives 011, which together
            // make 110011.
            for (mission->limit = reached - 1; mission->limit <= reached + 1; ++mission->limit) {
                results += missions.result();
            }
        }
        EXPECT_EQ(results, "110011");
    }
    // Without a mission nothing is tracked: it counts as fulfilled, and its result is empty text.
    missions.Init();
    EXPECT_TRUE(!missions.isEnabled() && missions.isMissionSuccess() && missions.result().empty());
}

TEST_F(Score, OnlyDamageAndPoorTurnsSpoilAPerfectClear) {
    const auto isPerfectAfter = [](EventBase& event) {
        // A new checker for each event, made before the dispatch so that it hears it, and unspoilt
        // by the events before.
        const Ref<PerfectClearChecker> checker = Object::Create("Checker")->Add<PerfectClearChecker>();
        G.DispatchEvent(event);
        return checker->IsPerfectClear();
    };
    EXPECT_TRUE(isPerfectAfter(ActionTurnEvent(Here, ACTION_RESULT::great, 0, false)));
    EXPECT_TRUE(isPerfectAfter(BatteryDamageEvent(1, true))) << "the price of an ability";
    EXPECT_FALSE(isPerfectAfter(ActionTurnEvent(Here, ACTION_RESULT::good, 0, false)));
    EXPECT_FALSE(isPerfectAfter(BatteryDamageEvent(1, false)));
}

TEST_F(Score, TheActionLogListsAndCountsItsEntriesAfterTheHeader) {
    const std::string header = fmt::format("11|12|0|{}|1|1", G.ME->uid);
    ActionLogger log;
    log.AddActionTurn(Here, ACTION_RESULT::great);
    // The great turn leaves no entry here, so both the list and the count consist of the header
    // alone.
    EXPECT_EQ(log.Save(false, "12"), fmt::format("11[+]12[+]0[+]{0}[+]{0}", header));
    // Replaces the whole log with two equal entries. The list writes each with its details, where
    // 3 and 1 become 031; the count folds them into one with a 2 at its end.
    log.logs.assign(2, {ActionLogType::Npc, 3, 1, {1, 2, 3}});
    EXPECT_EQ(log.Save(false, "12"), fmt::format("11[+]12[+]0[+]{0}@7|031|1,2,3@7|031|1,2,3[+]{0}@7|031|2", header));
}

}  // namespace
