// The boss's health. The bar is never quite empty or full.
#pragma once

#include "Common.h"
#include "engine/ui/ProgressBar.h"

#include <algorithm>

class WidBossEnergy : public Component {
public:
    void UpdateEnergy(float share) { barProgress->SetValue(std::clamp(share, 0.02f, 0.98f)); }

    void OnCreated() override { UpdateEnergy(1); }

    static void Describe(auto& d) { d.Field("barProgress", &WidBossEnergy::barProgress); }

    Ref<engine::ProgressBar> barProgress;
};
