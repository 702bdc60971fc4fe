// The ceremony on a result panel: phases of steps. Its host plays the first phase; from then on a tap skips the phase
// that runs, or else starts the next. A mode's act only lists its steps:
//
//     void ResultActGift::Init() {
//         AddPhase({Steps::Tween(tweenBox), Steps::Of(coin)});
//         AddPhase({Steps::Of(reward), Steps::Together(buttonTweenList)});
//     }
#pragma once

#include "engine/ui/Button.h"
#include "panels/modes/result/sequence/Steps.h"

#include <deque>

namespace Zelkin {
class AnimationEndListener;
}

class ResultActBase : public Component {
public:
    /// Builds the phases and puts the widgets at their start. Once.
    virtual void Init() {}

    // Both call back at once when there is nothing for them to do.
    void Play(Action onEnd = {});
    void Skip(Action onEnd = {});
    void OnClick_Skip() { isActing_ ? Skip() : Play(); }
    /// Plays all phases after the present one without waiting for taps.
    void PlayNextScheduleList();

    bool IsActing() const { return isActing_; }
    bool IsAllActEnd() const { return curScheduleListIndex_ >= scheduleControlList_.size(); }
    bool IsSkipable() const { return !isSkipping_ && !IsAllActEnd(); }

    void OnCreated() override;

    static void Describe(auto& d) { d.Field("btnSkip", &ResultActBase::btnSkip); }

    Ref<engine::Button> btnSkip;
    Action onEndAllAct;
    Action onEndPlay;  // of `PlayNextScheduleList`

protected:
    using Tween = Ref<engine::Tweener>;
    using Anim = Ref<Zelkin::AnimationEndListener>;

    /// Of those steps that there are.
    void AddPhase(std::initializer_list<Steps::Step> steps);
    void AddScheduleList(const std::vector<Schedule>& list) { scheduleControlList_.emplace_back().AddSchedule(list); }
    static void AddFlow(std::vector<Schedule>& list, const Steps::Step& step);

    /// A skip does not call it off.
    void DoAfterDelay(float delay, Action action) { After(engine::Seconds(delay), std::move(action)); }

    static void PlayTween(const Tween& tween, Action onEnd = {}) { Steps::Restart(tween, std::move(onEnd)); }
    /// From where it stands.
    static void PlayTweenReverse(const Tween& tween, Action onEnd = {});
    static void StopTween(const Tween& tween) { tween->StopAt(0); }
    static void SkipTween(const Tween& tween) { tween->StopAt(1); }
    static void SkipTweenReverse(const Tween& tween) { tween->StopAt(0); }

    static void PlayAnim(const Anim& listener, Action onEnd);
    static void StopAnim(const Anim& listener) { HoldAnim(listener, 0); }
    static void SkipAnim(const Anim& listener) { HoldAnim(listener, 1); }

private:
    static void HoldAnim(const Anim& listener, float share);
    void EndPhase(const Action& onEnd);

    std::deque<ScheduleControl> scheduleControlList_;
    size_t curScheduleListIndex_ = 0;  // the phase that runs, or comes next
    bool isActing_ = false;
    bool isSkipping_ = false;
};
