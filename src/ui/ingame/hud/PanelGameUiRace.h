// The HUD of a race: it adds the title of the league or the tournament, and is to hold the list of places.
#pragma once

#include "ui/ingame/hud/PanelGameUiBase.h"

class CarControl;
namespace engine {
class Label;
}

class PanelGameUiRace : public PanelGameUiBase {
public:
    using PanelGameUiBase::Init;
    void Init(Ref<GameModeBase> mode, const std::vector<Ref<CarControl>>& cars);
    void LazyInit(float energy, float energyLimit);
    void UpdateStatus() override;

    static void Describe(auto& d) {
        PanelGameUiBase::Describe(d);
        d.Field("lblStage", &PanelGameUiRace::lblStage);
    }

    std::vector<Ref<engine::Label>> lblStage;
    bool showRank = false;  // not against a tournament's ghost that has no recording
};
