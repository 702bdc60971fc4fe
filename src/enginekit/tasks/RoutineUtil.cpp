/*
 * Answers, once per question, whether a routine has to keep waiting for a span of time or an
 * animation state.
 */
#include "enginekit/tasks/RoutineUtil.h"

#include "engine/animation/Animator.h"

namespace Zelkin::RoutineUtil {

bool ExecuteForSeconds::keepWaiting() {
    bool goesOn = elapsed_ < duration_;
    float share = goesOn ? engine::Clamp01(elapsed_ / duration_) : 1;
    // Added after the share is taken, so the first call hands out 0. A zero duration gives 1 at
    // once, without dividing.
    elapsed_ += engine::Time::Delta();
    handle_(share);
    return goesOn;
}

WaitForAnimator::WaitForAnimator(Ref<engine::Animator> animator, int layerNo)
    : animator_(animator), lastStateHash_(animator->CurrentState(layerNo).fullPathHash), layerNo_(layerNo) {}

bool WaitForAnimator::keepWaiting() const {
    engine::AnimatorStateInfo state = animator_->CurrentState(layerNo_);
    return state.fullPathHash == lastStateHash_ && state.normalizedTime < 1;
}

}  // namespace Zelkin::RoutineUtil
