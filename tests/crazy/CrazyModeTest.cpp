// A crazy run from its start to what it reports, and what its result shows and leaves for the lobby.
#include "constants/Constants.h"
#include "crazy/CrazyRun.h"
#include "engine/platform/services/Analytics.h"
#include "flow/tutorial/TG.h"
#include "model/events/EventWatch.h"
#include "model/settings/UserStorage.h"
#include "server/GSApi.h"
#include "server/GSApiLocal.h"
#include "services/analytics/AnalyticControl.h"
#include "ui/ingame/hud/PanelGameUiCrazy.h"

namespace {

using testing::AllOf;

SmallMap Cliff() {
    SmallMap map;
    return map.Road(1).Gap(9).Road(1).Finish();
}

/// The looks that the strip shows, stage by stage; -1 where it shows none or several.
std::vector<int> LooksOf(const ProgressState_Crazy& strip) {
    std::vector<int> looks;
    for (const Ref<ProgressStep_Crazy>& step : strip.stepList) {
        looks.push_back(-1);
        if (std::ranges::count_if(step->stateList, &Object::activeSelf) != 1) continue;
        looks.back() = std::ranges::find_if(step->stateList, &Object::activeSelf) - step->stateList.begin();
    }
    return looks;
}

constexpr int Lock = 0, Clear = 1, Play = 2, Fail = 3;

TEST(ACrazyRun, ShowsTheChapterAndReportsItsBoosters) {
    Zelkin::AnalyticControl::Init(Constants::ANALYTIC_OPTIONS());
    CrazyRun run(Straight(), 2, "101", COMPLETE_INGAME_STAGE_LOAD);
    ASSERT_TRUE(UntilUp(run, TYPE_POPUP::gameLoadingCrazy));
    const auto strip = engine::Scene::FindComponent<ProgressState_Crazy>();
    EXPECT_THAT(LooksOf(*strip), ElementsAre(Clear, Clear, Play, Lock));
    EXPECT_EQ(Visit::TextOf("Ribbon/Title"), "Wobble Block");
    ASSERT_TRUE(run.Until(GAME_START));
    EXPECT_EQ(run.mode().ctlBaseUI.As<PanelGameUiCrazy>()->lblStage.at(0)->text(), "Wobble Block 3/4");
    EXPECT_THAT(engine::Analytics::Get().lines(),
                ElementsAre(HasSubstr("user"), HasSubstr("KEY_2"), AllOf(HasSubstr("BOOSTER_1"), HasSubstr("CRA_1_2")),
                            AllOf(HasSubstr("BOOSTER_3"), HasSubstr("CRA_1_2"))));
    EXPECT_THAT(TakeFaults(), IsEmpty());
}

TEST(ACrazyRun, IsAFailureOnceWhenTheFinishIsReachedWithNoEnergy) {
    CrazyRun run(Straight(), 1);
    EventWatch::Get().onEvent.Add([&](const EventBase& event) {
        if (event.type == LAP_END) run.mode().ctlCarParam().energy->Reset(0);
    });
    run.WatchTheResult<PanelGameFailCrazy>();
    G.DispatchEvent(EventCreator::GameEndEvent(Vec3(0), false));
    G.DispatchEvent(EventCreator::ClickExitInGame());
    RunSeconds(1);
    EXPECT_THAT(run.Only({GAME_END, INGAME_CLEAR, INGAME_FAIL}), ElementsAre(GAME_END, INGAME_FAIL, GAME_END));
    EXPECT_TRUE(DCrazyLobby::IsCrazyFailed);
    EXPECT_EQ(DCrazyLobby::FailedCrazyID, 20012);
}

TEST(ACrazyClear, KeepsTheTrackAndLightsTheStripUpToItsStage) {
    CrazyRun run(Straight(), 1);
    ASSERT_TRUE(run.Until(INGAME_CLEAR));
    ASSERT_FALSE(run.Until([] { return bool(engine::Scene::FindComponent<PanelGameClearCrazy>()); }, 1.7));
    const auto panel = run.WatchTheResult<PanelGameClearCrazy>();
    EXPECT_THAT(LooksOf(*panel->state), ElementsAre(Clear, Clear, Lock, Lock));
    EXPECT_TRUE(engine::Scene::Find("_Track"));
    EXPECT_TRUE(panel->btnClose->object().activeSelf() && panel->btnNextStage->object().activeSelf());
    EXPECT_FALSE(panel->btnClear->object().activeSelf() || DCrazyLobby::IsCrazyComplete());
    EXPECT_TRUE(TG::HasTutorialFlag_Game(static_cast<int>(TG::TUTO_FLOW::guideCrazyPlayed)));
    EXPECT_THAT(TakeFaults(), IsEmpty());

    panel->OnClick_NextStage();
    EXPECT_TRUE(G.openCrazyReadyPopup);
}

TEST(ACrazyClear, OfTheLastStageLeavesOnlyTheWayToTheChest) {
    CrazyRun run(Straight(), 3);
    const auto panel = run.WatchTheResult<PanelGameClearCrazy>();
    EXPECT_THAT(LooksOf(*panel->state), ElementsAre(Clear, Clear, Clear, Clear));
    EXPECT_TRUE(panel->btnClear->object().activeInHierarchy());
    EXPECT_FALSE(panel->btnNextStage->object().activeSelf());
    ASSERT_TRUE(DCrazyLobby::IsCrazyComplete());
    const DCrazyCompleteInfo& info = *DCrazyLobby::completeInfo;
    EXPECT_EQ(std::tuple(info.chapterID, info.stageID, info.reward.type, info.reward.amount),
              std::tuple(1, 20014, TYPE_REWARD::cube, 20));
    PressBack();
    EXPECT_EQ(G.lobbyBeginType, LobbySceneType::Crazy);
    EXPECT_TRUE(run.Until([] { return engine::Scene::Name() == "Lobby"; }));
}

// A server whose chest holds a draw that gave the pet 7.
struct LuckyServer : GSApiImpl {
    void ReportCrazyModeResult(bool isClear, const DRequestParam& rp, OnSuccess onSuccess, OnError onError) override {
        const auto addAPet = [onSuccess](const Dict& reply) {
            Dict lucky = reply;
            lucky["rewardLobby"] = List{Dict{{"rt", static_cast<int>(TYPE_REWARD::pet)}, {"rp", 7}, {"ra", 1}}};
            onSuccess(lucky);
        };
        GSApi::local().ReportCrazyModeResult(isClear, rp, addAPet, onError);
    }
};

TEST(ACrazyClear, TellsTheChestWhichPetOrCarADrawHasGiven) {
    CrazyRun run(Straight(), 3);
    GSApi::Use(std::make_unique<LuckyServer>());
    run.WatchTheResult<PanelGameClearCrazy>();
    const DReward& prize = DCrazyLobby::completeInfo->reward;
    EXPECT_NE(prize.texture, "");
    EXPECT_TRUE(prize.isPet() ? UserStorage::HasKey_NewPets(prize.param) : UserStorage::HasKey_NewCars(prize.param));
}

TEST(ACrazyFailure, OffersToContinueUnlessItWasTheFirstStage) {
    for (const int cleared : {0, 2}) {
        RestartSession();
        CrazyRun run(Straight(9), cleared);
        G.DispatchEvent(EventCreator::ClickExitInGame());
        const auto panel = run.WatchTheResult<PanelGameFailCrazy>();
        EXPECT_EQ(LooksOf(*panel->progressState).at(cleared), Fail);
        EXPECT_EQ(run.Until([] { return IsUp(TYPE_POPUP::crazyContinue); }, 2), cleared > 0);
        EXPECT_FALSE(engine::Scene::Find("_Track"));
        EXPECT_THAT(TakeFaults(), IsEmpty());
    }
}

TEST(ACrazyFailure, HandsOverOnlyTheFirstOfItsLuckyPrizes) {
    CrazyRun run(Cliff());
    const auto gems = [](int amount) {
        return Dict{{"rt", static_cast<int>(TYPE_REWARD::cube)}, {"rp", 0}, {"ra", amount}};
    };
    G.DispatchEvent(EventCreator::ClickExitInGame());
    const auto panel = engine::Scene::FindComponent<PanelGameFailCrazy>();
    panel->Init(Dict{{"rewardGame", List{gems(7), gems(8)}}});
    run.WatchTheResult<PanelGameFailCrazy>();
    RunSeconds(1);
    EXPECT_EQ(panel->rewardLucky->lblAmount->text(), "7");
    EXPECT_EQ(panel->rewardLucky->object().localScale(), Vec3(1));
}

TEST(TheCrazyStrip, ClosesStoneByStoneAndOpensUpToTheFailedOne) {
    CrazyRun run(Straight(9), 2);
    G.DispatchEvent(EventCreator::ClickExitInGame());
    ProgressState_Crazy& strip = *run.WatchTheResult<PanelGameFailCrazy>()->progressState;
    bool hasEnded = false;
    strip.PlayAct_Fail([&] { hasEnded = true; });
    EXPECT_THAT(LooksOf(strip), ElementsAre(-1, -1, -1, -1));
    RunSeconds(strip.tweenShow->duration + 0.25);
    EXPECT_THAT(LooksOf(strip), ElementsAre(Lock, Lock, Lock, -1));
    RunSeconds(0.55);
    EXPECT_THAT(LooksOf(strip), ElementsAre(Clear, Clear, Fail, Lock));
    EXPECT_TRUE(run.Until([&] { return hasEnded; }, 0.5));

    hasEnded = false;
    strip.PlayAct_Fail({});
    RunSeconds(0.1);
    strip.SkipAct_Fail([&] { hasEnded = true; });
    EXPECT_TRUE(hasEnded);
    RunSeconds(1);
    EXPECT_THAT(LooksOf(strip), ElementsAre(Clear, Clear, Fail, Lock));
    EXPECT_FALSE(strip.tweenShow->isRunning() || strip.stepList[2]->tweenScaleList[Fail]->isRunning());
}

}  // namespace
