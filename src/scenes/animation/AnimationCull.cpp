/*
 * Switches the animations at and below the object on and off as the visibility callbacks arrive.
 * `visible_` keeps the latest answer, and switching off waits until one of the animations has had
 * its first play request.
 */
#include "scenes/animation/AnimationCull.h"

#include "scenes/animation/VisibleCheckControl.h"

void AnimationCull::SetVisibleCallback(VisibleCheckControl& visibleCheck) {
    visibleCheck.AddListener({this, &AnimationCull::OnVisible}, {this, &AnimationCull::OnInvisible});
}

void AnimationCull::OnVisible() {
    visible_ = true;
    Turn(true);
}

void AnimationCull::OnInvisible() {
    visible_ = false;
    if (aniFirst_) Turn(false);
}

void AnimationCull::OnCreated() {
    ctsAniList_ = object().GetAllBelow<CTSAnimation>(engine::Among::all);
    for (const Ref<CTSAnimation>& each : ctsAniList_) each->onPlayFirst = {this, &AnimationCull::OnPlayAniFirst};
}

void AnimationCull::OnPlayAniFirst() {
    // The first request, if it comes while out of view, makes up for the switching off that was
    // held back until then. Later requests find the flag set and change nothing.
    if (!std::exchange(aniFirst_, true) && !visible_) Turn(false);
}

void AnimationCull::Turn(bool on) {
    if (!on && !enabled()) return;  // switched off, it culls nothing
    for (const Ref<CTSAnimation>& each : ctsAniList_) {
        if (each) on ? each->TurnOn() : each->TurnOff();
    }
}
