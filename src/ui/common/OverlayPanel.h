// The base of the loading overlays, which stay outside the depth stack and have no opening to wait for.
#pragma once

#include "ui/BasePanel.h"

class OverlayPanel : public BasePanel {
protected:
    void InitPanel() override {
        autoStartTween = false;
        BasePanel::InitPanel();
        BeforeLazyStart();
        SetActiveChildren();
        LazyStart();
    }
};
