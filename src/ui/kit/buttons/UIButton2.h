// A button whose normal and disabled looks are two objects.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"

namespace Zelkin {

class UIButton2 : public engine::Button {
public:
    void SetState(State state, bool immediate = false) override;

    void OnCreated() override;
    void OnDisabled() override;

    static void Describe(auto& d) {
        Button::Describe(d);
        d.Field("normalWidget", &UIButton2::normalWidget);
        d.Field("disabledWidget", &UIButton2::disabledWidget);
    }

    Ref<Object> normalWidget, disabledWidget;  // either may be missing

private:
    State shown_ = State::normal;  // `state()` reads disabled before the button is told so
    Color defaultColor_;
};

}  // namespace Zelkin
