// Lets the button beside it show and hide an object in turn.
#pragma once

#include "engine/ui/Button.h"
#include "enginekit/objects/SceneObjectExtension.h"

namespace Zelkin {

class UIButtonToggleTarget : public Component {
public:
    void OnClick_Toggle() { SceneObjectExtension::ToggleActive(target); }

    void OnFirstFrame() override {
        const Ref<engine::Button> button = object().Get<engine::Button>();
        if (button && target) button->onClick.Add({this, &UIButtonToggleTarget::OnClick_Toggle});
    }

    static void Describe(auto& d) {
        d.Field("target", &UIButtonToggleTarget::target);
        d.Operation("OnClick_Toggle", &UIButtonToggleTarget::OnClick_Toggle);
    }

    Ref<Object> target;
};

}  // namespace Zelkin
