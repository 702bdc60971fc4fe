// The HUD of a boss stage: a stage's, with the boss's health.
#pragma once

#include "ui/ingame/hud/PanelGameUiStage.h"

class BossControl;
class WidBossEnergy;

class PanelGameUiStage10 : public PanelGameUiStage {
public:
    void LazyInit(float energy, float energyLimit, Ref<BossControl> boss);
    void UpdateStatus() override;

    static void Describe(auto& d) {
        PanelGameUiStage::Describe(d);
        d.Field("bossEnergy", &PanelGameUiStage10::bossEnergy);
    }

    Ref<WidBossEnergy> bossEnergy;
    Ref<BossControl> ctlBoss;
};
