#include "ui/ingame/hud/PanelGameUiStage10.h"

#include "track/obstacles/boss/BossControl.h"
#include "ui/ingame/hud/widgets/WidBossEnergy.h"

void PanelGameUiStage10::LazyInit(float energy, float energyLimit, Ref<BossControl> boss) {
    PanelGameUiStage::LazyInit(energy, energyLimit);
    ctlBoss = boss;
}

void PanelGameUiStage10::UpdateStatus() {
    PanelGameUiStage::UpdateStatus();
    if (ctlBoss) bossEnergy->UpdateEnergy(ctlBoss->hp());
}
