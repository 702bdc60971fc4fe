// The base of the notices with one button, which closes them.
#pragma once

#include "ui/common/PlainPanel.h"

class PanelSimpleNotice : public PlainPanel {
public:
    static void Describe(auto& d) {
        PlainPanel::Describe(d);
        d.Field("btnClose", &PanelSimpleNotice::btnClose);
    }

    Ref<engine::Button> btnClose;

protected:
    void InitPanel() override {
        if (!btnClose) Log::Error("btnClose is null");
        AddClick(btnClose, &PanelSimpleNotice::OnClick_Close);
        autoStartTween = false;
        PlainPanel::InitPanel();
        StartTweenDelay();
    }
};
