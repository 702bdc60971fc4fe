/*
 * Each icon holds one look and two tweens per state, and the strip picks an icon's state by
 * comparing its index with stageToClear. Init and SkipAct set the looks at once; PlayAct runs a
 * routine that brings them in one after another.
 */
#include "ui/widgets/ProgressState_Crazy.h"

namespace {

constexpr float StepTime = 0.1f;  // seconds

}  // namespace

// An icon

void ProgressStep_Crazy::SetState(State state) {
    SetState(state, false, 0);
}

void ProgressStep_Crazy::SetState(State state, bool act, float duration, Action onEnd) {
    ClearState();
    // None is -1, which becomes a huge index and makes at() throw; ClearState is the way to show
    // no look.
    const auto index = static_cast<size_t>(state);
    stateList.at(index)->SetActive(true);
    if (!act) {
        tweenPosList.at(index)->StopAt(1);
        return tweenScaleList.at(index)->StopAt(1);
    }
    // Only the scale tween reports, so onEnd is not called twice for the two tweens.
    tweenScaleList.at(index)->onFinished.Set(std::move(onEnd));
    for (engine::Tweener* tween :
         std::initializer_list<engine::Tweener*>{tweenPosList.at(index).get(), tweenScaleList.at(index).get()}) {
        tween->duration = duration;
        tween->ResetToBeginning();
        tween->PlayForward();
    }
}

void ProgressStep_Crazy::ClearState() {
    for (const auto& look : stateList) look->SetActive(false);
}

void ProgressStep_Crazy::OnCreated() {
    for (const auto& tween : tweenPosList) tween->SetEnabled(false);
    for (const auto& tween : tweenScaleList) tween->SetEnabled(false);
    ClearState();
}

// The strip

void ProgressState_Crazy::Init(int stageToClear) {
    this->stageToClear = stageToClear;
    SetState();
    if (tweenShow) tweenShow->StopAt(0);
}

void ProgressState_Crazy::Init(int stageToClear, int failStage) {
    Init(stageToClear);
    // After the plain Init, which would otherwise write its own state over Fail.
    stepList.at(failStage)->SetState(State::Fail);
}

void ProgressState_Crazy::PlayAct(State played, Action onEnd) {
    actRoutine_ = StartRoutine(Act(played, std::move(onEnd)));
}

void ProgressState_Crazy::SkipAct(State played, const Action& onEnd) {
    // Stopped first, or the routine would go on changing icons and call its own onEnd as well.
    actRoutine_.Stop();
    tweenShow->StopAt(1);
    SetState();
    // SetState has just given this stage Play; the outcome replaces it.
    stepList.at(stageToClear)->SetState(played);
    onEnd();
}

Routine ProgressState_Crazy::Act(State played, Action onEnd) {
    for (const auto& step : stepList) step->ClearState();
    tweenShow->ResetToBeginning();
    tweenShow->PlayForward();
    co_await engine::Seconds(tweenShow->duration);

    for (const auto& step : stepList) {
        step->SetState(State::Lock, true, StepTime);
        co_await engine::Seconds(StepTime);
    }
    // With stageToClear at 2, icons 0 and 1 turn to Clear and icon 2 to `played`; those after it
    // stay locked.
    for (int i = 0; i <= stageToClear; ++i) {
        stepList.at(i)->SetState(i < stageToClear ? State::Clear : played, true, StepTime);
        co_await engine::Seconds(StepTime);
    }
    co_await engine::Seconds(StepTime);
    onEnd();
}

void ProgressState_Crazy::SetState() {
    for (int i = 0; i < std::ssize(stepList); ++i) stepList[i]->SetState(GetState(i));
}

ProgressState_Crazy::State ProgressState_Crazy::GetState(int index) const {
    if (index == stageToClear) return State::Play;
    return index < stageToClear ? State::Clear : State::Lock;
}
