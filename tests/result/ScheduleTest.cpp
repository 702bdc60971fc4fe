// The order and the timing of steps and phases, on steps that only note what they are told.
#include "engine/assets/Templates.h"
#include "engine/ui/Tweeners.h"
#include "enginekit/animation/AnimationEndListener.h"
#include "panels/modes/result/sequence/ResultActBase.h"
#include "support/Testing.h"

namespace {

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

struct OpenAct : ResultActBase {
    using ResultActBase::AddPhase, ResultActBase::PlayAnim, ResultActBase::SkipAnim, ResultActBase::StopAnim;
    using ResultActBase::PlayTweenReverse, ResultActBase::SkipTween;
};

class Ceremonies : public testing::Test {
protected:
    Action Note(std::string line) {
        return [this, line] { heard_.push_back(line); };
    }
    std::vector<std::string> Heard() { return std::exchange(heard_, {}); }

    Schedule::Act Act(std::string line, bool endsAtOnce) {
        return [=, this](Action onEnd) {
            heard_.push_back(line);
            endsAtOnce ? onEnd() : void(endStep_ = onEnd);
        };
    }
    Schedule Quick(const std::string& name) { return {Act("play " + name, true), Act("skip " + name, true)}; }
    /// Plays until `endStep_`.
    Schedule Slow(const std::string& name) { return {Act("play " + name, false), Act("skip " + name, true)}; }

    Ref<OpenAct> MakeAct() {
        const Ref<Object> object = Object::Create("Act");
        object->SetActive(false);
        const Ref<OpenAct> act = object->Add<OpenAct>();
        act->btnSkip = Object::Create("btnSkip", object)->Add<engine::Button>();
        act->onEndAllAct = Note("all over");
        object->SetActive(true);
        return act;
    }

    std::vector<std::string> heard_;
    Action endStep_;
};

TEST_F(Ceremonies, StartOneStepAFrameAfterTheFirstTwo) {
    ScheduleControl list;
    list.AddSchedule({Quick("a"), Quick("b"), Quick("c")});
    list.Play(Note("played"));
    list.AddSchedule(Quick("late"));
    EXPECT_THAT(Heard(), ElementsAre("play a", "play b"));
    RunFrames();
    EXPECT_THAT(Heard(), ElementsAre("play c"));
    RunFrames();
    EXPECT_THAT(Heard(), ElementsAre("played"));
}

TEST_F(Ceremonies, ASkipEndsTheRunningStepAndTheRestAndSilencesThePlay) {
    ScheduleControl list;
    list.AddSchedule({Quick("a"), Slow("b"), Slow("c"), Slow("d")});
    list.Play(Note("played"));
    RunFrames(3);
    list.Skip(Note("skipped"));
    endStep_();
    RunFrames(9);
    EXPECT_THAT(Heard(), ElementsAre("play a", "play b", "skip b", "skip c", "skip d", "skipped"));
    EXPECT_EQ(list.curScheduleIndex(), 1);
}

TEST_F(Ceremonies, AListThatIsOverOrEmptyAnswersASkipAtOnce) {
    ScheduleControl over, empty;
    over.AddSchedule(Quick("a"));
    over.Play(Note("played"));
    over.Skip(Note("skipped"));
    empty.Skip(Note("nothing"));
    EXPECT_THAT(Heard(), ElementsAre("play a", "played", "skipped", "nothing"));
}

TEST_F(Ceremonies, GoOnAfterAStepThatFailsAndEndWithTheirOwner) {
    auto list = std::make_unique<ScheduleControl>();
    const auto fail = [](const Action&) { throw std::runtime_error("broken"); };
    list->AddSchedule({{fail, fail}, Slow("b"), Quick("c")});
    list->Play(Note("played"));
    list.reset();
    endStep_();
    RunFrames(5);
    EXPECT_THAT(Heard(), ElementsAre("play b"));
    EXPECT_THAT(TakeComplaints(), ElementsAre(HasSubstr("broken")));
}

TEST_F(Ceremonies, ATapSkipsAPhaseOrStartsTheNextButNeverBoth) {
    const Ref<OpenAct> act = MakeAct();
    act->AddPhase({Slow("a"), Steps::SwitchOn({}), Slow("b")});
    act->AddPhase({Slow("c")});
    act->Play();
    act->Play();
    act->btnSkip->OnClick();
    act->btnSkip->OnClick();
    RunFrames(9);
    EXPECT_THAT(Heard(), ElementsAre("play a", "skip a", "skip b"));
    EXPECT_FALSE(act->IsActing() || act->IsAllActEnd());

    act->Play(Note("played"));
    endStep_();
    RunFrames();
    act->OnClick_Skip();
    EXPECT_THAT(Heard(), ElementsAre("play c", "all over", "played"));
    EXPECT_FALSE(act->btnSkip->object().activeSelf());
}

TEST_F(Ceremonies, WhatThePlayerMustCloseComesOnceAndIsWaitedFor) {
    const Schedule step = Steps::Unskippable(Act("open", false));
    step.Play(Note("played"));
    step.Skip(Note("skipped"));
    EXPECT_THAT(Heard(), ElementsAre("open"));
    endStep_();
    step.Skip(Note("skipped late"));
    EXPECT_THAT(Heard(), ElementsAre("skipped", "skipped late"));
}

TEST_F(Ceremonies, ButtonsEndWithTheFirstThatShowsOrAtOnceWithoutAny) {
    Steps::TweenList buttons;
    for (const float seconds : {0.1f, 0.5f, 2.f}) {
        buttons.push_back(engine::Tweener::Begin<engine::TweenPosition>(*Object::Create("Button"), seconds));
    }
    const Steps::Step step = Steps::Together(buttons);
    buttons[0]->object().SetActive(false);
    step->Play(Note("in"));
    RunSeconds(0.4);
    EXPECT_THAT(Heard(), IsEmpty());
    RunSeconds(0.2);
    EXPECT_THAT(Heard(), ElementsAre("in"));

    for (const auto& button : buttons) button->object().SetActive(false);
    step->Play(Note("none"));
    EXPECT_THAT(Heard(), ElementsAre("none"));
}

TEST_F(Ceremonies, ASkippedTweenCanPlayBackAndASkippedClipShowsItsLastPose) {
    PutContent("templates/Tree.yaml", R"(
components:
  TweenScale: {from: 0, to: 1, duration: 0.3}
  ClipPlayer: {playOnEnable: false, clips: {Grow: {tracks: {position.y: {0: 1, 1: 5}}}}}
  Zelkin.AnimationEndListener: {anim: .}
)");
    const Ref<Object> tree = engine::Templates::Find("Tree")->Instantiate();
    const auto clip = tree->Get<Zelkin::AnimationEndListener>();
    OpenAct::PlayAnim(clip, Note("grown"));
    RunSeconds(0.2);
    OpenAct::SkipAnim(clip);
    OpenAct::SkipTween(tree->Get<engine::Tweener>());
    OpenAct::PlayTweenReverse(tree->Get<engine::Tweener>(), Note("back"));
    RunSeconds(0.15);
    EXPECT_NEAR(tree->localScale().x, 0.5, 0.1);
    RunSeconds(1.5);
    EXPECT_THAT(Heard(), ElementsAre("back"));
    EXPECT_EQ(tree->localPosition().y, 5);
    OpenAct::StopAnim(clip);
    EXPECT_EQ(tree->localPosition().y, 1);
}

TEST_F(Ceremonies, CanPlayThePhasesAfterThisOneWithoutTaps) {
    const Ref<OpenAct> act = MakeAct();
    for (const char* name : {"a", "b", "c"}) act->AddPhase({Quick(name)});
    act->onEndPlay = Note("played");
    act->PlayNextScheduleList();
    RunFrames(5);
    EXPECT_THAT(Heard(), ElementsAre("play b", "play c", "played"));
}

}  // namespace
