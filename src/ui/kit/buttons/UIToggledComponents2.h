// Shows one list of objects while the toggle beside it is on, and another while it is off.
#pragma once

#include "Common.h"
#include "engine/ui/Toggle.h"

#include <vector>

namespace Zelkin {

class UIToggledComponents2 : public Component {
public:
    void Toggle() {
        if (!enabled()) return;
        const bool isOn = object().Get<engine::Toggle>()->value();
        for (const Ref<Object>& each : activate) each->SetActive(isOn);
        for (const Ref<Object>& each : deactivate) each->SetActive(!isOn);
    }

    void OnCreated() override { object().Get<engine::Toggle>()->onChange.Add({this, &UIToggledComponents2::Toggle}); }

    static void Describe(auto& d) {
        d.Field("activate", &UIToggledComponents2::activate);
        d.Field("deactivate", &UIToggledComponents2::deactivate);
    }

    std::vector<Ref<Object>> activate, deactivate;
};

}  // namespace Zelkin
