/*
 * Drives one tweener forwards to cover and backwards to uncover, and reports once the requested
 * state is reached, at once for Opened and Closed.
 */
#include "ui/kit/navigation/overlays/LoadingController.h"

namespace Zelkin {

void LoadingController::Init(LoadingState state, Action callback) {
    state_ = state;
    callback_ = std::move(callback);
    switch (state) {
        case LoadingState::Opening: animMask->ResetToBeginning(); return animMask->PlayForward();
        // Starts from the fully shown end, wherever the tweener stood.
        case LoadingState::Closing: animMask->Sample(1); return animMask->PlayReverse();
        case LoadingState::Opened:
        case LoadingState::Closed: animMask->StopAt(state == LoadingState::Opened ? 1 : 0); return OnFinished();
    }
}

void LoadingController::OnFinished() {
    if (state_ == LoadingState::Opening) state_ = LoadingState::Opened;
    if (state_ == LoadingState::Closing) state_ = LoadingState::Closed;
    // The callback is taken out before it runs, so it can call Init again without its new callback
    // being wiped.
    std::exchange(callback_, {})();
}

void LoadingController::OnCreated() {
    // The navigation above it is created first, and may have opened it already.
    if (state_ == LoadingState::Closed) animMask->SetEnabled(false);
    animMask->onFinished.Add({this, &LoadingController::OnFinished});
}

}  // namespace Zelkin
