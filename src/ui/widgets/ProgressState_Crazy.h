// How far the player has come in a crazy chapter: an icon for each of its stages. A result's ceremony plays the strip
// anew: it closes, and then lights up to the stage that was driven.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "engine/ui/Tweeners.h"

class ProgressStep_Crazy : public Component {
public:
    enum class State { None = -1, Lock, Clear, Play, Fail };

    void SetState(State state);
    /// With `act` the new look comes in, in so many seconds, and then reports.
    void SetState(State state, bool act, float duration, Action onEnd = {});
    void Reset() { SetState(State::Lock); }
    void ClearState();

    void OnCreated() override;

    static void Describe(auto& d) {
        d.Field("stateList", &ProgressStep_Crazy::stateList);
        d.Field("tweenPosList", &ProgressStep_Crazy::tweenPosList);
        d.Field("tweenScaleList", &ProgressStep_Crazy::tweenScaleList);
    }

    // One for each `State`, from `Lock` on.
    std::vector<Ref<Object>> stateList;
    std::vector<Ref<engine::TweenPosition>> tweenPosList;
    std::vector<Ref<engine::TweenScale>> tweenScaleList;
};

class ProgressState_Crazy : public Component {
public:
    /// Shows the chapter at rest. Stages count from 0.
    void Init(int stageToClear);
    void Init(int stageToClear, int failStage);

    void PlayAct_Clear(Action onEnd) { PlayAct(State::Clear, std::move(onEnd)); }
    void PlayAct_Fail(Action onEnd) { PlayAct(State::Fail, std::move(onEnd)); }
    void SkipAct_Clear(Action onEnd) { SkipAct(State::Clear, onEnd); }
    void SkipAct_Fail(Action onEnd) { SkipAct(State::Fail, onEnd); }

    static void Describe(auto& d) {
        d.Field("tweenShow", &ProgressState_Crazy::tweenShow);
        d.Field("stepList", &ProgressState_Crazy::stepList);
    }

    Ref<engine::TweenScale> tweenShow;  // of the whole strip, which waits at its start; only the acts need it
    std::vector<Ref<ProgressStep_Crazy>> stepList;
    int stageToClear = 0;

private:
    using State = ProgressStep_Crazy::State;

    /// `played` is what has become of the stage that was driven.
    void PlayAct(State played, Action onEnd);
    void SkipAct(State played, const Action& onEnd);
    Routine Act(State played, Action onEnd);

    void SetState();
    State GetState(int index) const;

    engine::RoutineHandle actRoutine_;
};
