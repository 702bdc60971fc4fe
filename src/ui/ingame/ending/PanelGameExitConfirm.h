// Asks whether the player really wants to give up the run.
#pragma once

#include "ui/BasePanel.h"

class PanelGameExitConfirm : public BasePanel {
public:
    void OnClickYes();
    void OnClickNo() { Close(); }
    void Close() override { DestroyWithTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Operation("OnClickYes", &PanelGameExitConfirm::OnClickYes);
        d.Operation("OnClickNo", &PanelGameExitConfirm::OnClickNo);
    }

    Action onClickConfirm;  // set by whoever opens the panel
};
