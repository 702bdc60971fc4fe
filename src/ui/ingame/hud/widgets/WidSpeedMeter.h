// A speedometer, as a bar and a number. No HUD has one so far.
#pragma once

#include "Common.h"
#include "core/ciphers/ConvertUtil.h"
#include "core/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"

class WidSpeedMeter : public Component {
public:
    /// As a share of the top speed, and in blocks a second.
    void UpdateSpeed(float speedP, float speed) {
        barSpeed->SetValue(speedP);
        if (std::exchange(speed_, speed) != speed) lblSpeed->SetText(ToText(ConvertUtil::ConvertSpeedM2H(speed), "N0"));
    }

    void OnCreated() override {
        barSpeed->SetValue(0);
        lblSpeed->SetText("0");
    }

    static void Describe(auto& d) {
        d.Field("lblSpeed", &WidSpeedMeter::lblSpeed);
        d.Field("barSpeed", &WidSpeedMeter::barSpeed);
    }

    Ref<engine::Label> lblSpeed;
    Ref<engine::ProgressBar> barSpeed;

private:
    float speed_ = 0;
};
