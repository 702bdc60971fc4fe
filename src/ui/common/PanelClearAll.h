// A panel with a play and a close button. Nothing opens it.
#pragma once

#include "ui/PopupControl.h"
#include "ui/common/PlainPanel.h"

class PanelClearAll : public PlainPanel {
public:
    void OnClick_Play() { DestroyWithoutTween(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Operation("OnClick_Play", &PanelClearAll::OnClick_Play);
    }

protected:
    void LazyStart() override {
        BasePanel::LazyStart();
        PopupControl::CloseBlockPopup(TYPE_BLOCK_SCREEN::normal);
    }
};
