/*
 * Checks the state that a play shares through `Game`, and the settings behind `VQSettings`,
 * without running a stage. Replies are fed in as JSON and read back through `Game`, while settings
 * are laid over the package as text. `Game` keeps its values from one reply to the next within a
 * test, so the order of the calls matters.
 */
#include "core/numbers/MathUtil.h"
#include "engine/base/Json.h"
#include "engine/time/Time.h"
#include "model/settings/VQSettings.h"
#include "play/Game.h"
#include "support/Testing.h"

namespace {

using testing::ElementsAre, testing::Pair;

void Start(const std::string& reply) {
    Game.InitData(nullptr, 6, engine::ParseJson(reply).AsDict());
}

/// Gives every number of a range in turn.
struct Counting : Zelkin::MathUtil::Generator {
    int Int(int min, int max) override { return min + next++ % (max - min); }
    double Double() override { return 0; }
    int next = 0;
};

TEST(PlayState, WhatAReplyLacksStaysButTheResultIsNew) {
    Start(R"({"car": {"ub1": "0", "ub2": "1"}, "boost": "010", "ss": [{"id": 6, "sa": 10}, {"id": 6, "sa": 20}]})");
    Game.result->coin = 9;
    // An empty reply: the boosters, the boost and the scores of the first one must survive it, and
    // the coins of the old result must not. Of the two scores with id 6 the later one, 20, holds.
    Start("{}");
    EXPECT_EQ(std::tuple(Game.useBooster1, Game.useBooster2, Game.useBooster3), std::tuple(false, true, false));
    EXPECT_EQ(std::tuple(Game.usedBoost, Game.ScoreOf(TYPE_SCORE::combo), Game.ScoreOf(TYPE_SCORE::heart)),
              std::tuple("010", 20, 0));
    EXPECT_EQ(Game.result->coin, 0);

    // A car that is no dictionary counts as no car, and it clears the boosters too, unlike a reply
    // without the key.
    Start(R"({"car": "none"})");
    EXPECT_FALSE(Game.carInfo || Game.useBooster2);
    RestartSession();
    EXPECT_EQ(Game.usedBoost, "000");
}

TEST(PlayState, EveryDrawTogetherGivesTheWeightsAndOneMoreForTheLastItem) {
    using enum TYPE_ITEM;
    // Without any weights there is nothing to draw.
    EXPECT_EQ(Game.GetRandomFieldItem(), none);

    Start(R"({"fs": [{"id": 1, "r": 5, "d": 0}, {"id": 2, "r": 3, "d": 0}, {"id": 4, "r": 2, "d": 0}]})");
    Zelkin::MathUtil::Use(std::make_unique<Counting>());
    std::map<TYPE_ITEM, int> drawn;
    // The weights add up to 10, but eleven draws make one full round. They fall as 5 and 3, and
    // the last item gets its 2 and the one left over.
    for (int draw = 0; draw <= 10; ++draw) ++drawn[Game.GetRandomFieldItem()];
    EXPECT_THAT(drawn, ElementsAre(Pair(fever, 5), Pair(shield, 3), Pair(magnet, 3)));
}

TEST(PlayState, TheGameClockRunsOnlyWhileReadyAndNotPaused) {
    Game.SetTimeScale(2);
    RunFrames();
    for (bool ready : {true, false}) {
        for (bool paused : {true, false}) {
            Game.SetPaused(paused);
            Game.SetReady(ready);
            // `Game`'s own step is the frame of 1/60 s times the scale of 2, whether the play runs
            // or not. The engine's game clock is the one that stops.
            EXPECT_FLOAT_EQ(Game.deltaTime(), 2 / 60.f);
            EXPECT_EQ(engine::Time::Delta(engine::Clock::game), ready && !paused ? Game.deltaTime() : 0);
        }
    }
}

TEST(PlayRules, EveryModeThatIsPlayedHasItsRuleAndItsScene) {
    using enum TYPE_GAME_MODE;
    for (TYPE_GAME_MODE mode : {tutorial, adventure, adventureBoss, crazy, race, raceReplay}) {
        // A replay of a race does have a rule, but one without an actor. A mode without a rule
        // gives null below, and asking for it raises no complaint.
        EXPECT_EQ(VQSettings::GetGameRule(mode)->hasActor, mode != raceReplay);
    }
    EXPECT_FALSE(VQSettings::GetGameRule(jRallyPractice));
    EXPECT_EQ(VQSettings::config().scenes.ToList().size(), 12u);
    EXPECT_THAT(TakeComplaints(), testing::IsEmpty());
}

// The target changes the server called test and leaves live alone. The intro movie has the flag,
// so it takes over `embeded` but keeps its file name, as the target gives none. The cut scene has
// no flag, so its entry is ignored.
TEST(BuildTargets, ATargetOverridesServersByNameAndMoviesByFlag) {
    PutContent("settings/VQSettings.yaml", R"(
servers: [{name: live, qsvFaq: usual}, {name: test, qsvFaq: usual}]
introMovie: {filename: intro}
cutSceneMovie: {filename: cut}
targets:
  - servers: [{name: test, qsvFaq: own}]
    introMovie: {overrided: true, embeded: false}
    cutSceneMovie: {filename: ignored})");
    EXPECT_EQ(std::pair(VQSettings::server().qsvFaq, VQSettings::isLiveServer()),
              std::pair(std::string("usual"), true));
    VQSettings::SetServer(1);
    EXPECT_EQ(std::pair(VQSettings::server().qsvFaq, VQSettings::isLiveServer()), std::pair(std::string("own"), false));

    EXPECT_TRUE(VQSettings::chosenIntroMovie().filename == "intro" && !VQSettings::chosenIntroMovie().embeded);
    EXPECT_EQ(VQSettings::chosenCutSceneMovie().filename, "cut");

    // There is one target, so index 1 is out of range, and the error has to name the settings
    // file.
    VQSettings::SetConfig(1);
    EXPECT_THAT(VQSettings::config, testing::ThrowsMessage<std::out_of_range>(testing::HasSubstr("VQSettings.yaml")));
}

}  // namespace
