// Shows a value from 0 to 1 as the fill amount of its sprite "fill", and moves its object "thumb" along that from left
// to right. Either may be missing.
#pragma once

#include "engine/object/CallList.h"
#include "engine/ui/Sprite.h"

namespace engine {

class ProgressBar : public Component {
public:
    float value() const { return value_; }
    /// Held to 0..1.
    void SetValue(float value);

    void OnEnabled() override;
    void OnFirstFrame() override;

    static void Describe(auto& d) {
        d.Field("value", &ProgressBar::value_);
        d.Field("onChange", &ProgressBar::onChange);
        d.Field("fill", &ProgressBar::fill);
        d.Field("thumb", &ProgressBar::thumb);
    }

    /// Hears once at the first frame, of whatever was set by then, and then of every change.
    CallList onChange;
    Ref<Sprite> fill;
    Ref<Object> thumb;

protected:
    /// The way from 0 to 1, in the space of that object.
    Rect TrackIn(const Object& space) const;

private:
    void Show();

    float value_ = 0;
    bool reports_ = false;
};

}  // namespace engine
