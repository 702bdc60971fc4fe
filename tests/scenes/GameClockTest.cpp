// What follows the play's clock: clips, particles, fades, waits and tweens; and the culling of clips out of view.
#include "engine/animation/Tweens.h"
#include "engine/assets/Templates.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "play/Game.h"
#include "scenes/animation/AniEventListenerBase.h"
#include "scenes/animation/CTSAnimation.h"
#include "scenes/animation/CTSParticleSystem.h"
#include "scenes/animation/CTSTween.h"
#include "scenes/animation/TweenVar.h"
#include "scenes/animation/VisibleCheckControl.h"
#include "support/Testing.h"

using namespace engine;
using testing::ElementsAre;

namespace {

constexpr float Step = 1 / 60.f + 1e-3f;  // one frame, and rounding

// `Body` moves one unit a second in every clip.
constexpr char Mover[] = R"(
params: {endAction: none, wrap: once}
position: [0, 0, 10]
components:
  ClipPlayer:
    playOnEnable: false
    clips:
      Go: {wrap: $wrap, tracks: {Body.position.x: {0: 0, 2: 2}}}
      Rise: {tracks: {Body.position.y: {0: 0, 1: 1}}}
  CTSAnimation: {endAction: $endAction, customActions: ["Go|0|Rise"]}
children:
  Body: {components: {MeshRenderer: {solids: [{shape: box}]}}}
)";

// Writes down each word that a clip event brings. `Describe` calls the base first, which supplies
// the event list that the templates fill in, and then makes `Hear` known by the name those events
// use.
struct Ear : AniEventListenerBase {
    void Hear(std::string word) { heard.push_back(word); }
    static void Describe(auto& d) {
        AniEventListenerBase::Describe(d);
        d.Operation("Hear", &Ear::Hear);
    }
    std::vector<std::string> heard;
};

// The component is registered and the `Mover` template stored before any test builds on them. The
// player's type is left to the derived fixture or the test, which must choose it before making a
// mover.
struct GameClock : testing::Test {
    GameClock() {
        RegisterComponents<Ear>();
        G.ED = MakeChecked<EventDispatcher>();
        Game.SetReady(true);
        PutContent("templates/Mover.yaml", Mover);
    }

    // Each template gets a number of its own, so a test can make several without one overwriting
    // another.
    Ref<Object> Make(const std::string& yaml) {
        std::string name = fmt::format("Made{}", ++made);
        PutContent("templates/" + name + ".yaml", yaml);
        return Templates::Load(name)->Instantiate();
    }
    // `more` is laid over the `Mover` template, so a test states only what differs. Each call
    // points `body` at the newest mover, and so `x()` tells nothing of those made earlier.
    Ref<CTSAnimation> MakeMover(const std::string& more = "") {
        Ref<Object> mover = Make("base: Mover\n" + more);
        body = mover->FindChild("Body");
        return mover->Get<CTSAnimation>();
    }
    float x() const { return body->localPosition().x; }

    int made = 0;
    Ref<Object> body;
};

// The type is set in the constructor, before the test body makes its first mover. Every test of
// this fixture runs once for each type and has to give the same result.
struct BothPlayers : GameClock, testing::WithParamInterface<CTSType> {
    BothPlayers() { G.ctsAnimType = GetParam(); }
};

INSTANTIATE_TEST_SUITE_P(GameClock, BothPlayers, testing::Values(CTSType::Original, CTSType::Simulation));

// Adds the culling components to a mover that stands 10 units in front of a camera at the origin.
// `Look` turns the camera, not the mover, so leaving the view does not disturb the positions
// measured.
struct Culled : GameClock {
    Ref<CTSAnimation> MakeCulled(const std::string& with) {
        return MakeMover("with: " + with + "\ncomponents: {AnimationCull: , ItemOptimization: }");
    }
    void Look(bool at) { camera->object().SetEuler({0, at ? 0 : 180, 0}); }

    Ref<Camera> camera = Object::Create("Camera")->Add<Camera>();
};

}  // namespace

TEST_P(BothPlayers, AClipFollowsScaleSpeedAndPauseAndKeepsItsPlace) {
    auto anim = MakeMover();
    anim->Play("Go");
    // At half scale one second moves the clip by 0.5.
    Game.SetTimeScale(0.5f);
    RunSeconds(1);
    EXPECT_NEAR(x(), 0.5f, Step);

    Game.SetTimeScale(1);
    // A second of pause and a second of not being ready must both leave the clip where it was.
    Game.SetPaused(true);
    RunSeconds(1);
    Game.SetPaused(false);
    Game.SetReady(false);
    RunSeconds(1);
    EXPECT_NEAR(x(), 0.5f, Step);

    // The play is still not ready here, so it is this switch that lets the clip move. A quarter
    // second at double speed leads from 0.5 to 1, and a second at half speed from there to 1.5; a
    // change of speed must not make the clip jump.
    anim->SetPauseFree(true);
    anim->SetSpeed(2);
    RunSeconds(0.25);
    EXPECT_NEAR(x(), 1, Step);
    anim->SetSpeed(0.5f);
    RunSeconds(1);
    EXPECT_NEAR(x(), 1.5f, Step);
}

TEST_P(BothPlayers, AnEndCallsBackOnceAndThenActs) {
    // With `custom`, the mover's entry `Go|0|Rise` makes `Rise` follow when `Go` ends.
    auto chained = MakeMover("with: {endAction: custom}");
    auto hidden = MakeMover("with: {endAction: deactivate}");
    auto destroyed = MakeMover("with: {endAction: destroy}");
    auto stopped = MakeMover("with: {endAction: destroy}");
    int ends = 0;
    chained->SetEndCallback([&] { ++ends; });
    for (const auto& each : {chained, hidden, destroyed, stopped}) each->Play();
    // An unknown name gives null and must not disturb the clip that is already playing.
    EXPECT_EQ(chained->Play("Nonsense"), nullptr);

    RunSeconds(1.9);
    EXPECT_EQ(ends, 0);
    // Stopping is not ending. Although its end action is to destroy, this object has to survive
    // the moment at which the clip would have finished.
    stopped->Stop("Go");
    RunSeconds(0.2);
    EXPECT_TRUE(chained->IsPlaying("Rise"));
    EXPECT_FALSE(hidden->object().activeSelf());
    EXPECT_FALSE(destroyed);
    EXPECT_TRUE(stopped);
    // `Rise` lasts 1 second and is over by now. The callback belonged to the first end, so the
    // count stays at 1.
    RunSeconds(2);
    EXPECT_FALSE(chained->isPlaying());
    EXPECT_EQ(ends, 1);
}

TEST_P(BothPlayers, EventsComeInOrderOfTimeInEveryPassAndFollowTheSpeed) {
    // The events are listed out of order on purpose. A number given as `intParam` reaches `Hear`
    // as text, and the entry for a clip that does not exist must not spoil the others.
    auto anim = MakeMover(R"(
with: {wrap: loop}
components:
  Ear:
    animEventDataList:
      - {clipName: Go, eventName: Hear, time: 1.5, stringParam: late}
      - {clipName: Go, eventName: Hear, time: 0.5, intParam: 7}
      - {clipName: Missing, eventName: Hear}
)");
    const auto& heard = anim->object().Get<Ear>()->heard;
    anim->SetSpeed(2);
    anim->Play("Go");
    // At double speed 0.7 seconds are 1.4 of the clip: past the event at 0.5, short of the one at
    // 1.5.
    RunSeconds(0.7);
    EXPECT_THAT(heard, ElementsAre("7"));
    // Now 2.6 seconds of clip have passed. That covers the late event and, in the second pass, the
    // early one again at 2.5.
    RunSeconds(0.6);
    EXPECT_THAT(heard, ElementsAre("7", "late", "7"));
}

TEST_P(BothPlayers, OnlyAClipThatPlaysByItselfStartsWhenItsObjectIsShown) {
    auto byHand = MakeMover();
    auto byItself = MakeMover("components: {ClipPlayer: {playOnEnable: true}}");
    byHand->Play();
    RunSeconds(1);
    for (const auto& each : {byHand, byItself}) {
        each->object().SetActive(false);
        each->object().SetActive(true);
    }
    // `body` is that of `byItself`, which was made last. A place of 0.5 shows that it began from
    // the start when shown, since it had already played for a second before.
    RunSeconds(0.5);
    EXPECT_FALSE(byHand->isPlaying());
    EXPECT_NEAR(x(), 0.5f, Step);
}

TEST_F(GameClock, ASimulatedPlayerEndsWithTheLastOfItsClips) {
    G.ctsAnimType = CTSType::Simulation;
    auto anim = MakeMover("with: {endAction: deactivate}");
    anim->Play("Go");
    anim->Play("Rise");
    // `Rise` is over after 1 second, but `Go` needs 2. The end action has to wait for the longer
    // clip and is due between 1.5 and 2.1 seconds.
    RunSeconds(1.5);
    EXPECT_TRUE(anim->IsPlaying("Go"));
    EXPECT_FALSE(anim->IsPlaying("Rise"));
    EXPECT_TRUE(anim->object().activeSelf());
    RunSeconds(0.6);
    EXPECT_FALSE(anim->object().activeSelf());
}

TEST_F(Culled, AClipOutOfViewEndsWhenItWouldHave) {
    Look(false);
    auto anim = MakeCulled("{endAction: deactivate}");
    anim->Play("Go");
    RunSeconds(1.9);
    EXPECT_EQ(x(), 0);  // it is not posed
    EXPECT_TRUE(anim->isPlaying());
    EXPECT_TRUE(anim->object().activeSelf());
    // The end comes at 2 seconds even though nothing was drawn. The body is then set straight to
    // its last pose, so it goes from 0 to 2 without a step between.
    RunSeconds(0.2);
    EXPECT_FALSE(anim->object().activeSelf());
    EXPECT_EQ(x(), 2);
}

TEST_F(Culled, ALoopNeverEndsAndComesBackWhereItWouldBe) {
    auto anim = MakeCulled("{endAction: destroy, wrap: loop}");
    // Lets the culling notice that the mover is in view before the clip starts.
    RunFrames();
    anim->Play("Go");
    RunSeconds(0.5);
    Look(false);
    // Unseen, the body stays at 0.5 while the clip's time runs on to 5. Half a second after coming
    // back it is at 5.5, which in a loop of 2 seconds is 1.5.
    RunSeconds(4.5);
    EXPECT_NEAR(x(), 0.5f, 2 * Step);
    Look(true);
    RunSeconds(0.5);
    EXPECT_NEAR(x(), 1.5f, 2 * Step);
}

TEST_F(Culled, WhatHasEndedOrStoppedDoesNotStartAgainInView) {
    auto anim = MakeCulled("{}");
    // With this on, a player that was simply enabled again on coming into view would start its
    // clip anew. The body staying at 2 shows that it does not.
    anim->object().Get<ClipPlayer>()->playOnEnable = true;
    anim->Play("Go");
    RunSeconds(2.1);
    Look(false);
    RunFrames(2);
    Look(true);
    RunSeconds(0.5);
    EXPECT_EQ(x(), 2);

    Look(false);
    RunFrames(2);
    // The stop arrives while the mover is out of view. Coming back must not undo it, and a later
    // `Play` has to begin at 0.
    anim->Stop(false);
    Look(true);
    RunFrames(2);
    anim->Play("Go");
    RunSeconds(0.5);
    EXPECT_NEAR(x(), 0.5f, Step);
}

TEST_F(Culled, AWatchTellsOfTheFirstRendererInViewAndOfTheLastToLeave) {
    Ref<Object> pair = Make(R"(
children:
  Box:
    components: {MeshRenderer: {solids: [{shape: box}]}}
    each: [{name: A, position: [0, 0, -9]}, {name: B, position: [0, 0, -9]}]
)");
    std::string heard;
    auto watch = std::make_unique<VisibleCheckControl>(*pair);
    watch->AddListener([&] { heard += '+'; }, [&] { heard += '-'; });
    watch->CheckImmediately();
    // The dot closes each move, so the string shows in which move a call came.
    auto move = [&](const char* name, float z) {
        pair->FindChild(name)->SetPosition({0, 0, z});
        RunFrames();
        heard += '.';
    };
    move("A", 9);
    move("B", 9);
    move("A", -9);
    move("B", -9);
    // Once the watch is gone, moving a box into view must no longer reach the listeners.
    watch.reset();
    move("A", 9);
    // Two calls for being out of view come before the first move. A then enters and gives a plus;
    // B joining and A leaving give nothing, as one box remains in view; B leaving gives the minus.
    EXPECT_EQ(heard, "--+...-..");
}

TEST_F(GameClock, ParticlesPauseWithThePlayAndOnlySimulatedOnesSlowDown) {
    // The scale is one half. Original particles ignore it and live for 1 second, simulated ones
    // for 2; the pause holds both.
    for (auto [type, seconds] : {std::pair{CTSType::Original, 1.0}, {CTSType::Simulation, 2.0}}) {
        G.ctsParticleType = type;
        Game.SetTimeScale(0.5f);
        Ref<Object> puff = Make(R"(
components:
  ParticleSystem: {duration: 0.1, burst: 3, lifetime: 1}
  CTSParticleSystem: {endAction: destroy}
children:
  Spark: {components: {ParticleSystem: {duration: 0.01, burst: 1, lifetime: 0.1}}}
)");
        RunSeconds(0.5);
        Game.SetPaused(true);
        RunSeconds(3);
        Game.SetPaused(false);
        RunFrames(2);
        EXPECT_EQ(puff->Get<ParticleSystem>()->particleCount(), 3);
        EXPECT_EQ(puff->child(0).Get<ParticleSystem>()->particleCount(), 0);  // it has had its burst
        // Together with the 0.5 seconds and two frames before, this ends a little short of the
        // lifetime, and the next 0.2 seconds pass it. The 3 seconds of pause must not count.
        RunSeconds(seconds - 0.6);
        EXPECT_TRUE(puff->activeSelf());
        RunSeconds(0.2);
        EXPECT_FALSE(puff->activeSelf());
    }
}

TEST_F(GameClock, ALightWaitsAndFadesAndARotatorTurnsOnlyWhileThePlayRuns) {
    Ref<Object> lamp = Make(R"(
components:
  Light: {intensity: 2}
  CTSLightIntensityFade: {delay: 0.5, duration: 1, endAction: deactivate}
  CTSTransformRotate: {rotation: [0, 90, 0]}
)");
    RunSeconds(0.4);
    Game.SetPaused(true);
    // Had the pause counted, 1.4 seconds would have passed and the light would long be on. It
    // stays off until the delay of 0.5 is over.
    RunSeconds(1);
    EXPECT_FALSE(lamp->Get<Light>()->enabled());
    Game.SetPaused(false);
    // One second of play has now passed: half a second of delay and half of the fade, so the
    // intensity is half of 2. The rotator, which has no delay, has turned by its full 90 degrees.
    RunSeconds(0.6);
    EXPECT_NEAR(lamp->Get<Light>()->intensity, 1, 3 * Step);
    EXPECT_NEAR(lamp->euler().y, 90, 0.1f);
    RunSeconds(0.6);
    EXPECT_FALSE(lamp->activeSelf());
}

TEST_F(GameClock, ATemplateMayStartItsClipLateOrStartAnother) {
    MakeMover("components: {AnimationPlayerWithDelay: {ani: ., delay: 1}}");
    // One second of delay leaves half a second of clip.
    RunSeconds(1.5);
    EXPECT_NEAR(x(), 0.5f, 2 * Step);
    MakeMover("components: {AnimationPlayerWithStop: {ani: ., cut: Rise}}");
    RunSeconds(0.5);
    EXPECT_NEAR(body->localPosition().y, 0.5f, Step);
}

TEST_F(GameClock, NoWaitEndsInAPause) {
    bool isOver = false;
    Game.SetPaused(true);
    // Even a wait of zero seconds, begun during a pause, has to last until the play goes on.
    Routines::After(CTSWaitForSeconds(0), [&] { isOver = true; });
    RunSeconds(1);
    EXPECT_FALSE(isOver);
    Game.SetPaused(false);
    RunFrames();
    EXPECT_TRUE(isOver);
}

TEST_F(GameClock, AComponentMayKeepItsOwnStepThroughAPause) {
    const Ref<CTSBehaviour> behaviour = Object::Create("Fan")->Add<CTSBehaviour>();
    const auto steps = [&] {
        RunFrames();
        // A frame is 1/60 of a second, so a full step reads as 2, a half one as 1 and a halted one
        // as 0.
        return RoundToInt(behaviour->deltaTime() * 120);
    };
    Game.SetTimeScale(0.5f);
    EXPECT_EQ(steps(), 1);
    Game.SetPaused(true);
    EXPECT_EQ(steps(), 0);
    behaviour->SetPauseFree(true);
    // Being free of the pause does not free it from the time scale: the step is still the half
    // one.
    EXPECT_EQ(steps(), 1);
}

TEST_F(GameClock, ARegisteredSequenceFollowsThePlayUntilTheListIsCleared) {
    CTSTween::Init();
    Ref<Object> box = Object::Create("Box");
    int ends = 0;
    auto add = [&] {
        CTSTween::Add(Tweens::Sequence(box.get()).Append(Tweens::MoveAxis(*box, 0, 2, 2)), [&](Tween) { ++ends; });
    };
    add();
    Game.SetTimeScale(0.5f);
    RunSeconds(1);
    Game.SetPaused(true);
    RunSeconds(1);
    EXPECT_NEAR(box->position().x, 0.5f, Step);
    Game.SetPaused(false);
    // At half scale this adds 1.55 seconds to the 0.5 already played, just past the 2 that the
    // sequence needs. An ended sequence must leave the list by itself.
    RunSeconds(3.1);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(CTSTween::instance().tweenInfos.empty());

    add();
    // Clearing the list does not stop the tween. It merely no longer follows the play: despite the
    // pause and the half scale it ends after its own 2 seconds and still calls back.
    CTSTween::Clear();
    Game.SetPaused(true);
    RunSeconds(2.1);
    EXPECT_EQ(ends, 2);
}

TEST_F(GameClock, ASequenceThatItsOwnerHasDroppedDoesNotWakeAfterAPause) {
    CTSTween::Init();
    Ref<Object> box = Object::Create("Box");
    Tween dropped = Tweens::MoveAxis(*box, 0, 2, 2), running = Tweens::MoveAxis(*box, 1, 2, 2);
    CTSTween::Add(dropped);
    CTSTween::Add(running);
    RunSeconds(0.5);
    // Both are paused by their owner, not by the play. Only `running` is handed to the list again.
    dropped.Pause();
    running.Pause();
    CTSTween::Add(running);  // taken up again, and so listed twice
    // Pausing twice in a row must not confuse what is to be resumed. The dropped tween stays at
    // 0.5, where its owner left it.
    for (bool pause : {true, true, false}) Game.SetPaused(pause);
    RunSeconds(1);
    EXPECT_NEAR(box->position().x, 0.5f, Step);
    EXPECT_NEAR(box->position().y, 1, Step);
}

TEST(TweenVar, RunsOnBeyondItsEndAndOvershootsByOne) {
    // Time is not held to the duration: 3 seconds of 2 give a factor of 1.5, and so 15. With
    // `outQuad` the curve has turned back by then, to 0.75 of the way.
    EXPECT_FLOAT_EQ((TweenVar{0, 10, 2, Ease::linear}.Update(3)), 15);
    EXPECT_FLOAT_EQ((TweenVar{0, 10, 2, Ease::outQuad}.Update(3)), 7.5f);
    // A quarter of the way in, the curve is 0.0625 * (2 * 0.25 - 1), or -0.03125; times 8 that is
    // -0.25.
    EXPECT_FLOAT_EQ((TweenVar{0, 8, 4, Ease::inBack}.Update(1)), -0.25f);
    // A duration of zero gives the end value at once and must not divide by it.
    EXPECT_FLOAT_EQ((TweenVar{0, 10, 0, Ease::linear}.Update(0)), 10);

    // Converts each code to an ease and back, so no two codes may share an ease. A number beyond
    // the last, 30, falls back to linear.
    for (int code = 0; code <= 30; ++code)
        EXPECT_EQ(TweenUtil::ConvertEaseType(TweenUtil::ConvertEaseType(code)), code);
    EXPECT_EQ(TweenUtil::ConvertEaseType(30), Ease::inOutBounce);
    EXPECT_EQ(TweenUtil::ConvertEaseType(31), Ease::linear);
}
