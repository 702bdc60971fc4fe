/*
 * Runs a ceremony phase by phase, with one index shared by Play, Skip and PlayNextScheduleList.
 * Play and Skip both finish in EndPhase, which moves the index on and clears the flags before it
 * calls anyone back, so a callback can already start the next phase.
 */
#include "panels/modes/result/sequence/ResultActBase.h"

#include "enginekit/animation/AnimationEndListener.h"

void ResultActBase::Play(Action onEnd) {
    if (isActing_ || IsAllActEnd()) return onEnd();
    isActing_ = true;
    scheduleControlList_[curScheduleListIndex_].Play({this, [this, onEnd] { EndPhase(onEnd); }});
}

void ResultActBase::Skip(Action onEnd) {
    if (!IsSkipable()) return onEnd();
    // Sets isActing_ as well, since Skip may be called while no phase runs. While isSkipping_ is
    // set, another Skip only calls back.
    isActing_ = isSkipping_ = true;
    scheduleControlList_[curScheduleListIndex_].Skip({this, [this, onEnd] { EndPhase(onEnd); }});
}

void ResultActBase::PlayNextScheduleList() {
    // Steps past the present phase first: with three phases and index 0, it plays 1 and 2 and then
    // returns to 0.
    ++curScheduleListIndex_;
    if (IsAllActEnd()) {
        curScheduleListIndex_ = 0;
        return onEndPlay();
    }
    scheduleControlList_[curScheduleListIndex_].Play({this, &ResultActBase::PlayNextScheduleList});
}

void ResultActBase::OnCreated() {
    btnSkip->object().SetActive(true);
    btnSkip->onClick.Set({this, &ResultActBase::OnClick_Skip});
}

void ResultActBase::AddPhase(std::initializer_list<Steps::Step> steps) {
    std::vector<Schedule> list;
    for (const Steps::Step& step : steps) AddFlow(list, step);
    AddScheduleList(list);
}

void ResultActBase::AddFlow(std::vector<Schedule>& list, const Steps::Step& step) {
    // An empty step adds nothing, so a mode can list steps that may not exist.
    if (step) list.push_back(*step);
}

void ResultActBase::PlayTweenReverse(const Tween& tween, Action onEnd) {
    tween->onFinished.Set(std::move(onEnd));
    tween->PlayReverse();
}

void ResultActBase::PlayAnim(const Anim& listener, Action onEnd) {
    listener->Play(std::move(onEnd));
}

void ResultActBase::HoldAnim(const Anim& listener, float share) {
    listener->Stop();
    const Ref<engine::ClipPlayer> player = listener->targetAnimation();
    // A share of 0 shows the clip's start and 1 its end; for two seconds that is time 0 or 2.
    player->SampleAt(player->defaultClip(), share * listener->duration());
}

void ResultActBase::EndPhase(const Action& onEnd) {
    ++curScheduleListIndex_;
    isActing_ = isSkipping_ = false;
    if (IsAllActEnd()) {
        btnSkip->object().SetActive(false);
        onEndAllAct();
    }
    onEnd();
}
