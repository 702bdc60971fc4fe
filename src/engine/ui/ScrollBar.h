// A handle, the widget "foreground", that slides along a track, the widget "background". It runs from the top or from
// the left, whichever way the track is longer. The player drags the handle, or presses the track to call it there.
#pragma once

#include "engine/ui/Widget.h"

namespace engine {

class ScrollBar : public Component {
public:
    // Both are held to 0..1.
    float value() const { return value_; }
    void SetValue(float value);
    /// The handle's share of the track. It is never drawn shorter than it is wide.
    float barSize() const { return barSize_; }
    void SetBarSize(float share);

    void OnCreated() override;
    void OnFirstFrame() override { Show(); }

    static void Describe(auto& d) {
        d.Field("value", &ScrollBar::value_);
        d.Field("barSize", &ScrollBar::barSize_);
        d.Field("foreground", &ScrollBar::foreground);
        d.Field("background", &ScrollBar::background);
    }

    // Both get a touch area, whose later listeners find the value already changed.
    Ref<Widget> foreground, background;

private:
    /// The way of the handle's middle, in the space of the handle's parent.
    struct Run {
        int axis;
        float start, end;
        float handleLength;
    };

    Run run() const;
    float TouchedValue() const;
    void Grab(bool byHandle);
    void FollowTouch();
    void Show();

    float value_ = 0;
    float barSize_ = 1;
    float grip_ = 0;  // from the value under the finger to the bar's own
};

}  // namespace engine
