/*
 * Drag moves become `onDrag` with fewer than two fingers and `Pinch` with more, while flags
 * remember which gesture has begun.
 */
#include "ui/kit/touch/FallThroughCatcher.h"

#include "engine/ui/Touches.h"

namespace Zelkin {

void FallThroughCatcher::OnCreated() {
    engine::Touches::SetFallThrough(&object());
}

void FallThroughCatcher::OnPress(bool pressed) {
    isPressing = pressed;
    onPress.Notify(pressed);
    if (pressed) return onPressStart.Notify();
    onPressEnd.Notify();
    if (engine::Touches::fingers().size() <= 1 && std::exchange(isRunningPinch, false)) onPinchEnd.Notify();
}

void FallThroughCatcher::OnDrag(Vec2 delta) {
    // The first move only sets the flag, so neither event sees it.
    if (!std::exchange(isRunningDrag, true)) return;
    const std::vector<Vec2> fingers = engine::Touches::fingers();
    fingers.size() < 2 ? onDrag.Notify(delta) : Pinch(glm::distance(fingers[0], fingers[1]));
}

void FallThroughCatcher::OnDragEnd() {
    isRunningDrag = false;
    onDragEnd.Notify();
}

void FallThroughCatcher::Pinch(float distance) {
    if (!std::exchange(isRunningPinch, true)) {
        initialDistanceOfPinch_ = distance;
        onPinchStart.Notify();
    }
    // Fingers 100 pixels apart at the start and 150 now give 1.5; a start at 0 gives 1 instead of
    // a division by zero.
    onPinch.Notify(initialDistanceOfPinch_ > 0 ? distance / initialDistanceOfPinch_ : 1);
}

}  // namespace Zelkin
