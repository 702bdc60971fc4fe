// The HUD of a race: it adds the title of the league or the tournament, and the list of places.
#pragma once

#include "ui/ingame/hud/PanelGameUiBase.h"

class CarControl;
class WidPvpRank;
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
        d.Field("pvpRank", &PanelGameUiRace::pvpRank);
    }

    std::vector<Ref<engine::Label>> lblStage;
    Ref<WidPvpRank> pvpRank;
    bool showRank = false;  // not against a tournament's ghost that has no recording
};
