// A disabled button does not run, so it never hears that its object has been activated. The buttons whose looks are
// objects put this beside themselves, to show the right one also when they were disabled out of sight.
#pragma once

#include "Common.h"
#include "engine/ui/Button.h"

namespace Zelkin {

class DisabledLook : public Component {
public:
    void OnEnabled() override {
        const Ref<engine::Button> button = object().Get<engine::Button>();
        if (button && !button->enabled()) button->SetState(engine::Button::State::disabled, true);
    }
};

}  // namespace Zelkin
