/*
 * Converts between a value and the place of a handle on its track, in both directions. Touches on
 * either part reach Grab and FollowTouch, which turn the finger's place into a value; SetValue
 * stores it and Show moves the handle. Both directions share run(), so drawing and touching agree.
 */
#include "engine/ui/ScrollBar.h"

#include "engine/ui/TouchArea.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UiRoot.h"

namespace engine {

void ScrollBar::SetValue(float value) {
    value_ = Clamp01(value);
    Show();
}

void ScrollBar::SetBarSize(float share) {
    barSize_ = Clamp01(share);
    Show();
}

void ScrollBar::OnCreated() {
    if (!foreground || !background) return;
    for (const Ref<Widget>& part : {foreground, background}) {
        const Ref<TouchArea> area = part->object().GetOrAdd<TouchArea>();
        area->keepsDrags = true;
        area->onPress.Add({this, [this, isHandle = part == foreground](bool isDown) {
                               if (isDown) Grab(isHandle);
                           }});
        area->onDrag.Add({this, [this](Vec2) { FollowTouch(); }});
    }
}

ScrollBar::Run ScrollBar::run() const {
    const Rect track = background->RectIn(*foreground->object().parent());
    const int axis = track.height > track.width;
    const float whole = track.size()[axis];
    // At least as long as the handle is across, but not longer than the track.
    const float length = std::min(std::max(whole * barSize_, foreground->size()[1 - axis]), whole);
    const float low = track.min()[axis] + length / 2, high = track.max()[axis] - length / 2;
    // Upright tracks start at the top, where y is high: for a track from 0 to 200 and a handle of
    // 30, the middle goes from 185 down to 15.
    return axis == 0 ? Run{axis, low, high, length} : Run{axis, high, low, length};
}

float ScrollBar::TouchedValue() const {
    const Run way = run();
    // A handle that fills its track has no way to go, and dividing by it would make no sense.
    if (std::abs(way.end - way.start) < 1) return value_;
    const Vec3 touch = object().GetAbove<UiRoot>()->ScreenToWorld(Touches::position());
    return (foreground->object().parent()->ToLocal(touch)[way.axis] - way.start) / (way.end - way.start);
}

void ScrollBar::Grab(bool byHandle) {
    if (!isRunning()) return;
    // Keeps the handle from jumping under the finger: held at 0.45 while the value is 0.5, the
    // grip is 0.05. A press on the track has no grip, so the handle's middle goes to the finger.
    grip_ = byHandle ? value_ - TouchedValue() : 0;
    FollowTouch();
}

void ScrollBar::FollowTouch() {
    if (isRunning()) SetValue(TouchedValue() + grip_);
}

void ScrollBar::Show() {
    if (!foreground || !background) return;
    const Run way = run();
    way.axis == 0 ? foreground->SetWidth(way.handleLength) : foreground->SetHeight(way.handleLength);
    Vec3 position = foreground->object().localPosition();
    // The centre is read after the resize above, since it depends on the length and on the pivot.
    position[way.axis] = Lerp(way.start, way.end, value_) - foreground->localRect().center()[way.axis];
    foreground->object().SetLocalPosition(position);
}

}  // namespace engine
