/*
 * Sets the bar's value from the touch's place along the track, on a press and on each drag.
 * SetValue holds touches outside the track to 0..1.
 */
#include "engine/ui/Slider.h"

#include "engine/ui/TouchArea.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UiRoot.h"

namespace engine {

void Slider::OnPress(bool isDown) {
    if (isDown) FollowTouch();
}

void Slider::FollowTouch() {
    const Ref<UiRoot> root = object().GetAbove<UiRoot>();
    const Rect track = TrackIn(object());
    if (!isRunning() || !root || track.width <= 0) return;
    // On a track from 10 with width 200, a touch at 60 gives 0.25.
    SetValue((object().ToLocal(root->ScreenToWorld(Touches::position())).x - track.x) / track.width);
}

void Slider::OnCreated() {
    object().GetOrAdd<TouchArea>()->keepsDrags = true;
}

}  // namespace engine
