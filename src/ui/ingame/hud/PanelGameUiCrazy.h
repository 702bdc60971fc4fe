// The HUD of a crazy run: it adds the chapter, and which of its steps this is.
#pragma once

#include "ui/ingame/hud/PanelGameUiBase.h"

namespace engine {
class Label;
}

class PanelGameUiCrazy : public PanelGameUiBase {
public:
    void Init(Ref<GameModeBase> mode) override;

    static void Describe(auto& d) {
        PanelGameUiBase::Describe(d);
        d.Field("lblStage", &PanelGameUiCrazy::lblStage);
    }

    std::vector<Ref<engine::Label>> lblStage;
};
