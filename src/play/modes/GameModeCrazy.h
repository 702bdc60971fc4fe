// The mode of a crazy stage: no mission, no stars, and a failure costs the chapter's progress.
#pragma once

#include "play/modes/GameModeScored.h"

class GameModeCrazy : public GameModeScored {
public:
    void OnCreated() override;
    void InitScene() override;

private:
    void InitControls() override;
    void OnClear() override;
    Routine StartClearGFX();
    void ReportFailure() override;
    void OnSuccess_CrazyFailInfoRequest(const Dict& reply);
    bool IsResultPanel(TYPE_POPUP type) const override;
};
