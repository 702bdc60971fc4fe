/*
 * Shows the overlay's object and holds one callback until a delay or a colour tween ends; a new
 * call replaces that callback.
 */
#include "ui/kit/navigation/overlays/TranstionController.h"

#include "enginekit/tasks/TaskUtil.h"

namespace Zelkin {

void TranstionControllerBase::Begin(Action onFinished) {
    onFinished_ = std::move(onFinished);
    object().SetActive(true);
}

void TranstionControllerBase::ReportAfter(float seconds, Action onFinished) {
    Begin(std::move(onFinished));
    // The earlier delay would otherwise run out first and report the new callback too soon.
    delayCall_.Stop();
    delayCall_ = TaskUtil::DelayCall(seconds, {this, &TranstionControllerBase::OnFinished});
}

void TranstionController::ToggleVisible(bool visible) {
    TranstionControllerBase::ToggleVisible(visible);
    tweenColor->SetEnabled(visible);
}

void TranstionController::OnCreated() {
    tweenColor->onFinished.Set({this, &TranstionController::OnFinished});
    sprite = object().GetBelow<engine::Sprite>(engine::Among::all);
}

void TranstionController::Fade(float fromAlpha, float toAlpha, float seconds, Action onFinished) {
    Begin(std::move(onFinished));
    tweenColor->duration = seconds;
    tweenColor->from = {0, 0, 0, fromAlpha};
    tweenColor->to = {0, 0, 0, toAlpha};
    // The tweener is reused for both directions, so it has to go back to the start after its ends
    // are changed.
    tweenColor->ResetToBeginning();
    tweenColor->PlayForward();
}

}  // namespace Zelkin
