// The HUD of an adventure stage: it adds the stage's number, and the gauge on which the score reaches for the stars.
#pragma once

#include "ui/ingame/hud/PanelGameUiBase.h"

class ResultStarGauge;
namespace engine {
class Label;
}

class PanelGameUiStage : public PanelGameUiBase {
public:
    void Init(Ref<GameModeBase> mode) override;

    static void Describe(auto& d) {
        PanelGameUiBase::Describe(d);
        d.Field("lblStage", &PanelGameUiStage::lblStage);
        d.Field("starGauge", &PanelGameUiStage::starGauge);
    }

    std::vector<Ref<engine::Label>> lblStage;
    Ref<ResultStarGauge> starGauge;  // may be none
};
