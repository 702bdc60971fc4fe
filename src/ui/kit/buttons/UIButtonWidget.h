// A button that shows one object for each of its states. The normal one stands in for any that is missing.
#pragma once

#include "ui/kit/buttons/DisabledLook.h"

namespace Zelkin {

class UIButtonWidget : public engine::Button {
public:
    void SetState(State state, bool immediate = false) override {
        Button::SetState(state, immediate);
        const Ref<Object> looks[] = {normalWidget, hoverWidget, pressedWidget, disabledWidget};  // as `State` has them
        for (const Ref<Object>& look : looks) {
            if (look) look->SetActive(false);
        }
        const auto index = static_cast<size_t>(state);
        if (index >= std::size(looks)) return;
        if (const Ref<Object> look = looks[index] ? looks[index] : normalWidget) look->SetActive(true);
    }

    void OnCreated() override { object().GetOrAdd<DisabledLook>(); }

    static void Describe(auto& d) {
        Button::Describe(d);
        d.Field("normalWidget", &UIButtonWidget::normalWidget);
        d.Field("hoverWidget", &UIButtonWidget::hoverWidget);
        d.Field("pressedWidget", &UIButtonWidget::pressedWidget);
        d.Field("disabledWidget", &UIButtonWidget::disabledWidget);
    }

    Ref<Object> normalWidget, hoverWidget, pressedWidget, disabledWidget;
};

}  // namespace Zelkin
