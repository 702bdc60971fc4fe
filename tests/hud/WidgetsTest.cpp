#include "core/text/Format.h"
#include "engine/assets/Templates.h"
#include "hud/OnTheRoad.h"
#include "model/G.h"
#include "model/records/DAdventureLobby.h"
#include "model/records/DUserMe.h"
#include "play/car/records/RoadPathChecker.h"
#include "play/score/MissionManager.h"
#include "ui/ingame/counters/CounterBase.h"
#include "ui/ingame/hud/PanelGameUiRaceReplay.h"
#include "ui/ingame/hud/PanelGameUiStage.h"
#include "ui/ingame/hud/widgets/WidEnergyGauge.h"
#include "ui/ingame/hud/widgets/WidLapTime.h"
#include "ui/ingame/hud/widgets/WidMoveDistance.h"
#include "ui/ingame/hud/widgets/WidScoreStatus.h"
#include "ui/ingame/hud/widgets/WidSpeedMeter.h"
#include "ui/ingame/mission/MissionViewAdv.h"
#include "ui/ingame/mission/MissionViewAdvItem.h"
#include "ui/ingame/mission/WidMission.h"
#include "ui/ingame/texts/FloatingTexts.h"
#include "ui/widgets/ResultStarGauge.h"

#include <set>

namespace {

using testing::FloatNear;
using testing::IsEmpty;

template <class T>
T& Put(const std::string& path) {
    return *engine::Templates::Find(path)->Instantiate(PopupControl::FindRootUI())->GetBelow<T>(engine::Among::all);
}

class Hearts : public testing::Test {
protected:
    using enum WidEnergyGauge::STATE;

    void SetUp() override {
        gauge_ = &Put<WidEnergyGauge>("Game/Hud/Hearts");
        RunFrames();
        gauge_->Init(Share(4), Share(6));
    }

    static float Share(float points) { return points / 18; }

    /// After so many refreshes: the hearts, the trail and the goal, in points.
    std::vector<float> After(int refreshes, float points) {
        while (refreshes-- > 0) gauge_->SetEnergy(Share(points));
        return {gauge_->barCurr->value() * 18, gauge_->barDecr->value() * 18, gauge_->barIncr->value() * 18};
    }

    static auto Show(float hearts, float trail, float goal) {
        return ElementsAre(FloatNear(hearts, 0.01f), FloatNear(trail, 0.01f), FloatNear(goal, 0.01f));
    }

    Ref<WidEnergyGauge> gauge_;
};

TEST_F(Hearts, ALossLeavesATrailThatShrinksAndASecondOneHurriesIt) {
    gauge_->SetDamage(Share(2));
    EXPECT_THAT(After(3, 2), Show(2, 4 - 2.f / 3, 0));
    gauge_->SetDamage(Share(0));
    EXPECT_THAT(After(3, 0), Show(0, 2, 0));
    EXPECT_THAT(After(5, 0), Show(0, 0, 0));
    EXPECT_EQ(gauge_->state(), norm);
}

TEST_F(Hearts, TheTrailOfHalfAHeartStaysWithinTheCapacity) {
    gauge_->SetDamage(Share(5));
    EXPECT_THAT(After(1, 5), Show(5, 6, 0));
}

TEST_F(Hearts, AGainGrowsTowardsItsGoalAndTakesOverFromATrail) {
    gauge_->SetDamage(Share(2));
    After(3, 2);
    gauge_->SetCharge(Share(4));
    EXPECT_EQ(gauge_->state(), incr);
    EXPECT_THAT(After(1, 4), Show(3.333f + 3.333f / 9, 0, 4));
    EXPECT_THAT(After(2, 4), Show(4, 0, 0));

    gauge_->SetCharge(Share(6));
    EXPECT_THAT(After(3, 6), Show(4.667f, 0, 6));
    gauge_->SetDamage(Share(4));
    EXPECT_EQ(gauge_->state(), decr);
    EXPECT_THAT(After(10, 4), Show(4, 0, 0));
}

TEST(Hud, ShowsTheRunsEnergyScoreCoinsAndStars) {
    SmallMap map;
    StageRun run(map.Road(3).Coin().Road(1).Coin().Road(20).Finish(), {.stage = 3});
    const PanelGameUiStage& hud = *Shown<PanelGameUiStage>();
    EXPECT_EQ(hud.lblStage.at(0)->text(), "Stage 3");
    EXPECT_FLOAT_EQ(hud.energyGauge->barBase->value(), 6 / 18.f);
    RunSeconds(3);
    EXPECT_EQ(hud.coinStatus->lblCoin->text(), "2");
    const std::string twoCoins = ToText(2 * Game.ScoreOf(TYPE_SCORE::itemScore1), "N0");
    EXPECT_EQ(hud.scoreStatus->lblScore->text(), twoCoins);

    EScoreEvent score;
    score.type = INCR_SCORE;
    score.total = G.LOBBY_ADV->stage->starMission.at(1);
    const std::string total = ToText(score.total, "N0");
    G.DispatchEvent(score);
    RunSeconds(0.1);
    EXPECT_THAT(hud.scoreStatus->lblScore->text(), testing::Not(testing::AnyOf(twoCoins, total)));
    RunSeconds(0.15);
    EXPECT_EQ(hud.scoreStatus->lblScore->text(), total);
    for (int star = 0; star < 3; ++star) EXPECT_EQ(hud.starGauge->starMarkOnList[star]->activeSelf(), star < 2);

    G.DispatchEvent(EventCreator::BatteryDamageEvent(0, false));
    EXPECT_FALSE(Shown<ItemBatteryLoss>());
    G.DispatchEvent(EventCreator::BatteryDamageEvent(1, false));
    EXPECT_TRUE(Shown<ItemBatteryLoss>());
    EXPECT_EQ(hud.energyGauge->state(), WidEnergyGauge::STATE::decr);
}

TEST(Hud, ScoresAtOnePointSpreadRoundIt) {
    StageRun run = OnAStraight();
    std::set<std::pair<float, float>> places;
    for (int i = 0; i < 9; ++i) Hud().SpawnNormalScoreMessage(100, Vec3(0));
    const auto texts = engine::Scene::FindComponents<ItemComboScore>();
    for (const auto& text : texts) places.emplace(text->follow->target.x, text->follow->target.z);
    EXPECT_EQ(texts.size(), 9);
    EXPECT_EQ(places.size(), 8);
}

TEST(Hud, TheClockNeverReadsSixtySecondsAndItsLimitRunsOutOnce) {
    StageRun run = OnAStraight();
    WidLapTime& clock = *Hud().lapTime;
    const auto mission = MakeChecked<DAdventureMission>();
    mission->limit = 100;
    clock.Init(1, MakeChecked<MissionTracker>(mission));
    const std::tuple<float, const char*, float> rows[] = {
        {25.3f, "00:25.30", 0.747f}, {59.996f, "00:59.99", 0.4f}, {60, "01:00.00", 0.4f}, {119.999f, "01:59.99", 0}};
    for (const auto& [seconds, text, left] : rows) {
        clock.UpdateTime(seconds);
        EXPECT_EQ(clock.lblElapsedTime->text(), text);
        EXPECT_NEAR(clock.barTime->value(), left, 0.001);
        EXPECT_EQ(clock.widFail->activeSelf(), left == 0);
    }

    Hud().startFinishAttackToBoss = true;
    RunSeconds(0.3);
    EXPECT_EQ(clock.lblElapsedTime->text(), "01:59.99");
}

TEST(Hud, ASpeedometerShowsBlocksASecondAsADriverReadsThem) {
    StageRun run = OnAStraight();
    PutContent("templates/Meter.yaml", R"(
components: {WidSpeedMeter: }
children: {lblSpeed: {base: UI/Label}, barSpeed: {base: UI/ProgressBar}})");
    WidSpeedMeter& meter = Put<WidSpeedMeter>("Meter");
    EXPECT_EQ(std::pair(meter.lblSpeed->text(), meter.barSpeed->value()), std::pair(std::string("0"), 0.f));
    meter.UpdateSpeed(0.5f, 3.01f);
    EXPECT_EQ(std::pair(meter.lblSpeed->text(), meter.barSpeed->value()), std::pair(std::string("90"), 0.5f));
}

TEST(Hud, TheCourseBarSurvivesPointsThatCoincide) {
    StageRun run = OnAStraight();
    Game.SetPaused(true);
    Object& widget = Put<WidMoveDistance>("Game/Hud/Race").object();
    const auto& bar = *widget.GetBelow<engine::ProgressBar>(engine::Among::all);
    const auto progress = [&](const std::string& path, int index, Vec3 car) {
        RoadPathChecker checker(&run.car(), path);
        G.DispatchEvent(EventCreator::RoadPathInit(checker.total, &run.car(), &checker));
        checker.SetPathIndex(index);
        run.car().object().SetPosition(car);
        RunFrames();
        return bar.value();
    };
    const std::string square = "0,0,-10|0@10,0,-10|0@10,0,-10|0@10,0,0|0@0,0,0|0";
    EXPECT_NEAR(progress(square, 1, {5, 0, -10}), 0.375, 0.001);
    EXPECT_NEAR(progress(square, 2, {9, 0, -10}), 0.5, 0.001);
    EXPECT_NEAR(progress(square, 0, {0, 0, 5}), 0.02, 0.001);
    EXPECT_NEAR(progress("5,0,5|0@5,0,5|0", 0, {0, 0, 0}), 0.02, 0.001);
}

TEST(Hud, AReplayStepsThroughItsSpeedsAndViews) {
    StageRun run = OnAStraight();
    auto& hud = *PopupControl::OpenPopup<PanelGameUiRaceReplay>(TYPE_POPUP::gameUiRaceReplay);
    hud.Init(&run.mode(), {});
    EXPECT_EQ(hud.lblSpeed->text(), "X 1.0");
    EXPECT_FALSE(hud.replayControlButtonList.at(0)->activeSelf());
    hud.LazyInit();
    RunSeconds(0.3);
    for (const float speed : {1.5f, 2.f, 0.5f, 1.f}) {
        Click("btnSpeed");
        EXPECT_EQ(Game.timeScale(), speed);
    }
    EXPECT_EQ(hud.lblSpeed->text(), "× 1.0");
    Click("btnCamera");
    EXPECT_EQ(hud.lblCamera->text(), "CAM 2");
    EXPECT_EQ(run.mode().ctlCamera->camFovOrg, hud.camSettings[1].fov);
    EXPECT_THAT(TakeComplaints(), IsEmpty());
}

TEST(Counter, CountsThreeTwoOneOnTheScreen) {
    StageRun run(Straight(), {.stage = 2}, GAME_READY);
    std::vector<std::string> beats;
    run.Until([&] {
        const Ref<engine::Label> label = run.mode().startCounterFirst->object().GetBelow<engine::Label>();
        const bool isOnScreen = label && engine::Rect::Between(Vec2(-1), Vec2(1)).Contains(label->object().position());
        if (isOnScreen && (beats.empty() || beats.back() != label->text())) beats.push_back(label->text());
        return run.Count(GAME_START) > 0;
    });
    EXPECT_THAT(beats, ElementsAre("3", "2", "1", "Go!"));
}

TEST(Counter, EndsOnceAPlayAndNeverAfterItWasHidden) {
    CounterBase& counter = Put<CounterBase>("Game/CounterResume");
    int ends = 0;
    counter.onClose = [&] { ++ends; };
    for (int play = 1; play <= 2; ++play) {
        counter.Play();
        RunSeconds(2.4 / 1.7 - 0.1);
        EXPECT_EQ(ends, play - 1);
        RunSeconds(0.5);
        EXPECT_EQ(ends, play);
    }
    counter.Play();
    counter.object().SetActive(false);
    counter.object().SetActive(true);
    RunSeconds(2);
    EXPECT_EQ(ends, 2);
}

TEST(MissionView, AGoalOnALoadingPanelHasItsStar) {
    StageRun run = OnAStraight();
    PutContent("templates/Goals.yaml", R"(
components: {WidMissionAdv: {grpMission: ., widMission: [Goal]}}
children:
  lblStage: {base: UI/Label}
  Goal:
    components: {ItemMission: {sprStar: [Empty, Earned]}}
    children: {lblStat: {base: UI/Label}, Empty: , Earned: })");
    WidMissionAdv& goals = Put<WidMissionAdv>("Goals");
    ItemMission& goal = *goals.widMission.at(0);
    goal.Hide();
    goal.Init("No hits");
    EXPECT_TRUE(goal.object().activeSelf());
    for (const bool isEarned : {true, false}) {
        goals.ToggleStars({isEarned, true});
        EXPECT_EQ(std::pair(goal.sprStar[0]->activeSelf(), goal.sprStar[1]->activeSelf()),
                  std::pair(!isEarned, isEarned));
    }
}

TEST(MissionView, ChecksAnOldClearAndActsAFreshOneOut) {
    StageRun run = OnAStraight();
    PutContent("templates/Acted.yaml", R"(
base: Game/Hud/MissionView
components: {TweenPosition: {duration: 0.1}, MissionViewAdv: {showTween: .}}
children:
  Item:
    components:
      MissionViewAdvItem:
        {checkNewTween: checkNew, rewardTweenPosition: imgReward, rewardTweenScale: imgReward, gemTarget: coinTarget}
    children:
      checkNew: {components: {TweenScale: {duration: 0.1}}}
      imgReward: {base: UI/Sprite, components: {TweenPosition: {duration: 0.1}, TweenScale: {duration: 0.1}}}
      lblRewardCount: {base: UI/Label}
      coinTarget: {position: [300, 500, 0]})");
    MissionViewAdv& view = Put<MissionViewAdv>("Acted");
    const MissionViewAdvItem& item = *view.missionItems.at(0);
    const struct {
        bool isClear;
        std::vector<bool> before;
        bool hasCheck, hasReward;
    } rows[] = {{false, {false}, false, false},
                {true, {true}, true, false},
                {true, {}, true, false},
                {true, {false}, false, true}};
    for (const auto& row : rows) {
        G.LOBBY_ADV->stage->mission->isClear = row.isClear;
        G.ME->missionClearBeforeAdv = row.before;
        view.Init();
        EXPECT_EQ(item.checkMark->activeSelf(), row.hasCheck);
        EXPECT_EQ(item.imgReward->object().activeSelf(), row.hasReward);
    }

    int ends = 0;
    view.InitWithAct([&] { ++ends; });
    RunSeconds(0.6);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(run.Count(MOVE_END_NEW_CLEARED_MISSION_ICON), 1);
    EXPECT_TRUE(item.checkMark->activeSelf());
    EXPECT_LT(glm::distance(item.imgReward->object().position(), item.coinTarget->position()), 1e-4);
}

}  // namespace
