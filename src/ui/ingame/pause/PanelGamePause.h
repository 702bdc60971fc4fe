// The pause panel of each kind of run.
#pragma once

#include "ui/ingame/pause/PanelGamePauseBase.h"

class PanelGamePauseStage : public PanelGamePauseBase {};
class PanelGamePauseCrazy : public PanelGamePauseBase {};

/// A race is left without an advertisement, and a replay without a question too.
class PanelGamePauseRace : public PanelGamePauseBase {
public:
    void Init(bool isReplay) { this->isReplay = isReplay; }

    void OnClick_Exit() override { isReplay ? OnClick_Exit_Yes() : PanelGamePauseBase::OnClick_Exit(); }
    void OnClick_Exit_Yes() override { Leave(); }

    bool isReplay = false;
};
