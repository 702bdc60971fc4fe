// A button that is on or off, and shows its object "on" or its object "off" accordingly.
#pragma once

#include "engine/ui/Button.h"

namespace engine {

class Toggle : public Button {
public:
    bool value() const { return value_; }
    void SetValue(bool value);

    void OnClick() override;
    void OnCreated() override;
    void OnFirstFrame() override;

    static void Describe(auto& d) {
        Button::Describe(d);
        d.Field("value", &Toggle::value_);
        d.Field("onChange", &Toggle::onChange);
        d.Field("on", &Toggle::on_);
        d.Field("off", &Toggle::off_);
    }

    /// Hears once at the first frame, of whatever was set by then, and then of every change.
    CallList onChange;

private:
    void Show();

    bool value_ = false;
    bool reports_ = false;
    Ref<Object> on_, off_;
};

}  // namespace engine
