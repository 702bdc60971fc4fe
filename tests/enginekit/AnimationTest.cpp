// The end listeners, and the helpers for clip players and animators.
#include "KitTesting.h"
#include "enginekit/animation/AnimationExtension.h"
#include "enginekit/animation/AnimatorEndListener.h"
#include "enginekit/animation/AnimatorExtension.h"
#include "enginekit/tasks/RoutineUtil.h"

namespace {

using namespace Zelkin;
using engine::Animator;
using engine::ClipPlayer;
using testing::ElementsAre;

// Gives both kinds of listener the same actor. In lasts one second and carries an OnEnd event of
// its own half-way, Out lasts half a second and has no events, and Idle loops. Callbacks append a
// letter to heard, so one string shows which came, in what order and how often.
struct Acting : KitTest {
    Action Note(char mark) {
        return [this, mark] { heard += mark; };
    }

    Ref<Object> actor = Template("Actor", R"(
components:
  ClipPlayer:
    playOnEnable: false
    clips:
      In: {tracks: {position.x: {0: 0, 1: 10}}, events: [{time: 0.5, call: OnEnd}]}
      Out: {tracks: {position.y: {0: 0, 0.5: 5}}}
      Idle: {wrap: loop, length: 0.5})");
    std::string heard;
};

struct ClipEnds : Acting {
    Ref<AnimationEndListener> MakeListener() {
        return Make("{base: Actor, components: {Zelkin.AnimationEndListener: {anim: ., clip: In}}}")
            ->Get<AnimationEndListener>();
    }

    // The order of these members matters: object and player are read from the listener, so it has
    // to be made first.
    Ref<AnimationEndListener> listener = MakeListener();
    Ref<Object> object = &listener->object();
    Ref<ClipPlayer> player = listener->targetAnimation();
};

TEST_F(ClipEnds, PlayingWakesTheObjectAndCallsBackOnceAtTheVeryEnd) {
    object->SetActive(false);
    listener->Play(Note('a'));
    // In calls OnEnd at 0.5 seconds, yet nothing may be heard at 0.9: this listener answers to the
    // true end of the clip.
    RunSeconds(0.9);
    EXPECT_TRUE(listener->isPlaying());
    EXPECT_EQ(heard, "");
    RunSeconds(0.2);
    EXPECT_EQ(heard, "a");
    EXPECT_EQ(object->position().x, 10);
    // The callback was used up by the first end, so a second run without one stays silent.
    listener->Play();
    RunSeconds(2);
    EXPECT_EQ(heard, "a");
    EXPECT_THROW(listener->Play("Missing"), std::out_of_range);
}

// Both actors play the same clip of one template, so stopping one must not take away the end that
// the other waits for.
TEST_F(ClipEnds, ListenersOfOneTemplateDoNotTakeEachOthersEnd) {
    listener->Play(Note('a'));
    Ref<AnimationEndListener> other = MakeListener();
    other->Play();
    other->Stop();
    RunSeconds(1.1);
    EXPECT_EQ(heard, "a");
}

TEST_F(ClipEnds, TheEndIsHeardBackwardsInALoopAndFromAnotherObject) {
    // Backwards from 0.5 the end is the start of the clip, reached after half a second.
    listener->Resume(0.5f, Note('b'), -1);
    RunSeconds(0.4);
    EXPECT_EQ(heard, "");
    RunSeconds(0.2);
    // Four rounds of the loop fit into two seconds, but the callback comes once.
    listener->Play("Idle", Note('l'));
    RunSeconds(2);
    // This listener names no player and finds the one on its child called anim.
    Make("{components: {Zelkin.AnimationEndListener: }, children: {anim: {base: Actor}}}")
        ->Get<AnimationEndListener>()
        ->Play(Note('p'), 2);
    RunSeconds(0.6);
    EXPECT_EQ(heard, "blp");
}

TEST_F(ClipEnds, APendingCallbackWaitsForAClipThatHasAnEndEvent) {
    listener->Play(Note('a'));
    // Out has no end event, and with neither a callback nor a preset none is asked for. The
    // callback given to In is kept, not dropped, and comes with the first end that is noticed.
    listener->Play("Out");
    RunSeconds(2);
    EXPECT_EQ(heard, "");

    // The preset makes the end of Out count, and the pending callback is called along with it.
    listener->onEndAction = AnimationEndListener::ActionPreset::Deactivate;
    listener->Play("Out");
    RunSeconds(0.6);
    EXPECT_EQ(heard, "a");
    EXPECT_FALSE(object->activeSelf());

    listener->onEndAction = AnimationEndListener::ActionPreset::Destroy;
    listener->Play("Out");
    RunSeconds(0.6);
    EXPECT_FALSE(object);
}

TEST_F(ClipEnds, ASequenceWaitsOnceAndCallsBackAfterItsLastClip) {
    // An empty sequence has nothing to wait for: its callback comes without the delay of 5
    // seconds.
    listener->PlaySequence(5, {}, Note('e'));
    // After the wait of 0.5 seconds the clips take 0.25, 0.25 and 0.5 at double speed. In
    // therefore starts at 1.0 and the callback comes at 1.5, between the checks at 1.3 and 1.6.
    // Switching the object off during the wait does not stop the sequence.
    listener->PlaySequence(0.5f, {"Out", "Out", "In"}, Note('s'), 2);
    object->SetActive(false);
    RunSeconds(0.4);
    EXPECT_EQ(listener->lastPlayedClip, "");
    RunSeconds(0.9);
    EXPECT_EQ(listener->lastPlayedClip + heard, "Ine");
    RunSeconds(0.3);
    EXPECT_EQ(heard, "es");
}

TEST_F(ClipEnds, NothingComesAfterStopAnotherStartOrDestruction) {
    listener->PlaySequence({"Out", "In"}, Note('s'));
    RunSeconds(0.2);
    listener->Stop();
    RunSeconds(2);
    EXPECT_EQ(listener->lastPlayedClip, "Out");

    // The delayed start is still waiting when Resume replaces it, so d is never heard. Resume has
    // a tenth of a second left to play and delivers r.
    listener->Play(1.f, Note('d'));
    listener->Resume(0.9f, Note('r'));
    RunSeconds(3);
    listener->Play(0.1f, Note('x'));
    object->Destroy();
    RunSeconds(2);
    // With no player to be found, Play does nothing and must not call back.
    Make("components: {Zelkin.AnimationEndListener: }")->Get<AnimationEndListener>()->Play(Note('n'));
    EXPECT_EQ(heard, "r");
}

TEST_F(ClipEnds, ProgressFollowsAClipEitherWay) {
    using namespace AnimationExtension;
    EXPECT_THAT(GetAnimationNames(player), ElementsAre("In", "Out", "Idle"));
    // Playing in reverse starts at progress 1. A tenth of a second is a fifth of Out, which leaves
    // 0.8.
    ReversePlay(player, "Out");
    EXPECT_EQ(GetProgress(player, "Out"), 1);
    RunSeconds(0.1);
    EXPECT_NEAR(GetProgress(*listener, "Out"), 0.8, 1e-3);

    NormalPlay(player);
    SetSpeed(*listener, 3);
    // An unknown clip name is ignored, so In keeps its speed of 3 and reaches 0.3.
    SetSpeed(player, "Missing", 0);
    RunSeconds(0.1);
    EXPECT_NEAR(GetProgress(player), 0.3, 1e-3);

    // Only the fraction of 2.5 is kept, and an empty name starts nothing.
    Stop(player, 2.5f);
    AnimationUtil::Play(player, "");
    EXPECT_FALSE(player->isPlaying());
    EXPECT_EQ(GetProgress(player), 0.5f);

    ReversePlay(player);
    SetSpeed(player, -2);
    RunSeconds(0.1);
    EXPECT_NEAR(GetProgress(*listener), 0.8, 1e-3);
}

// An animator whose base layer is the actor's own player, with a second layer played by the child
// Arm. Wave lasts two seconds, longer than the clips below it.
struct States : Acting {
    Ref<Object> object = Make(R"(
base: Actor
components:
  Animator: {parameters: [Mood], upperLayers: [{name: Upper, player: Arm}]}
  Zelkin.AnimatorEndListener: {anim: .}
children: {Arm: {components: {ClipPlayer: {clips: {Wave: {length: 2}}}}}})");
    Ref<Animator> animator = object->Get<Animator>();
    Ref<AnimatorEndListener> listener = object->Get<AnimatorEndListener>();
};

TEST_F(States, AListenerHearsTheEndOfAStateButNotOfALoop) {
    listener->Play("Idle", Note('i'));
    RunSeconds(2);
    // A loop has no end to report, so i is still pending here. Starting another state drops it.
    listener->Play("Out", Note('o'));
    RunSeconds(0.4);
    EXPECT_EQ(heard, "");
    RunSeconds(1);
    EXPECT_EQ(heard, "o");
    EXPECT_EQ(object->position().y, 5);
    EXPECT_FALSE(listener->isPlaying() || animator->enabled());

    listener->Play(Note('a'));
    // Play applies the first pose at once, before a frame has run.
    EXPECT_EQ(object->position().y, 0);
    listener->SetSpeed(5);
    RunSeconds(0.2);
    listener->Play("In", Note('e'));  // its own event calls back half-way
    RunSeconds(0.6);
    EXPECT_EQ(heard, "oae");
}

TEST_F(States, QuestionsAreAboutTheStateBeingEntered) {
    using namespace AnimatorExtension;
    animator->Play("Idle");
    // Time and normalized time count on through the rounds of a loop: 1.25 / 0.5 = 2.5.
    RunSeconds(1.25);
    EXPECT_NEAR(GetNormalizedTime(animator), 2.5, 1e-3);
    EXPECT_NEAR(GetTime(animator), 1.25, 1e-3);
    EXPECT_EQ(GetAnimatorStateLength(animator), 0.5f);
    EXPECT_EQ(GetFocusClipInfo(animator, 1).at(0)->name, "Wave");
    EXPECT_TRUE(IsPlaying(animator, "Idle") && IsPlaying(animator, "Wave", 1));
    EXPECT_FALSE(IsPlaying(animator, "Wave") || IsPlaying(animator, ""));

    animator->CrossFade("Out", 0.3f);
    RunSeconds(0.1);
    // During a cross fade the animator still calls Idle current, while the helpers answer for the
    // state being entered: Out is at 0.1 / 0.5 = 0.2 and Idle gives 0.
    EXPECT_EQ(animator->CurrentState().nameHash, Animator::Hash("Idle"));
    EXPECT_NEAR(GetNormalizedTime(animator, Animator::Hash("Base Layer.Out"), 0), 0.2, 1e-3);
    EXPECT_EQ(GetNormalizedTime(animator, Animator::Hash("Base Layer.Idle"), 0), 0);
    RunSeconds(1);
    EXPECT_FALSE(IsPlaying(animator) || animator->IsInTransition());

    // The time is a share of the state, not seconds: half of Out gives y = 2.5, where 0.5 seconds
    // would give 5. It also brings the finished state back to playing.
    SetTime(animator, 0.5f);
    EXPECT_EQ(object->position().y, 2.5f);
    EXPECT_TRUE(IsPlaying(animator, "Out"));
}

TEST_F(States, LengthsAndParametersWithAndWithoutAnAnimator) {
    using namespace AnimatorExtension;
    EXPECT_TRUE(HasParameter(animator, "Mood"));
    EXPECT_FALSE(HasParameter(animator, "mood"));
    EXPECT_EQ(GetAnimationClipLengh(animator), 1);
    EXPECT_EQ(GetAnimationClipLengh(animator, "Wave"), 2);
    // A null reference and an animator without clips have to answer alike, with false and zero.
    for (Ref<Animator> empty : {Ref<Animator>(), Make("components: {Animator: }")->Get<Animator>()}) {
        SetTime(empty, 1);
        EXPECT_FALSE(IsPlaying(empty) || IsPlaying(empty, "In"));
        EXPECT_EQ(GetAnimationClipLengh(empty) + GetAnimationClipLengh(empty, "In") + GetTime(empty), 0);
    }
}

TEST_F(States, AWaitEndsWithItsStateOrWhenAnotherTakesOver) {
    animator->Play("Out");
    engine::Routines::After(RoutineUtil::WaitForAnimator(animator, 0), Note('o'));
    // Wave runs for two seconds, longer than this test, so w must not be heard: each wait follows
    // its own layer.
    engine::Routines::After(RoutineUtil::WaitForAnimator(animator, 1), Note('w'));
    RunSeconds(0.4);
    EXPECT_EQ(heard, "");
    RunSeconds(0.2);
    animator->Play("Idle");
    engine::Routines::After(RoutineUtil::WaitForAnimator(animator, 0), Note('i'));
    // Idle would loop for ever, so this wait can only end because another state takes over.
    animator->Play("In");
    RunFrames();
    EXPECT_EQ(heard, "oi");
}

}  // namespace
