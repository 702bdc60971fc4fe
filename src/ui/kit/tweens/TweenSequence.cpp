/*
 * Runs its tweeners in turn: each one's finish calls `OnTweenFinished`, which switches the next
 * on, and after the last reports the sequence's own finish and switches it off.
 */
#include "ui/kit/tweens/TweenSequence.h"

namespace Zelkin {

void TweenSequence::OnTweenFinished() {
    if (++currentTweenIndex < std::ssize(tweeners)) return SwitchOn(currentTweenIndex);
    onFinished.Notify();
    SetEnabled(false);
}

void TweenSequence::OnCreated() {
    for (const Ref<Tweener>& each : tweeners) {
        if (each) each->onFinished.Add({this, &TweenSequence::OnTweenFinished});
    }
    // They wait switched off, so that none runs before its turn.
    SwitchAllOff();
}

// Without the base's hook, the loop never steps it.
void TweenSequence::OnEnabled() {
    SwitchOn(0);
}

void TweenSequence::SwitchOn(int index) {
    if (index < std::ssize(tweeners) && tweeners[index]) tweeners[index]->SetEnabled(true);
}

void TweenSequence::SwitchAllOff() {
    for (const Ref<Tweener>& each : tweeners) {
        if (each) each->SetEnabled(false);
    }
}

}  // namespace Zelkin
