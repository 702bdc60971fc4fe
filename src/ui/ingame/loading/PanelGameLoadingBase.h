// The cover under which a stage finishes loading. It shows what is about to be played, and the run begins when it has
// closed.
#pragma once

#include "ui/BasePanel.h"

class PanelGameLoadingBase : public BasePanel {
public:
    /// `waitDuration` after this call.
    void CloseAfterForSeconds() { After(engine::Seconds(waitDuration), {this, &BasePanel::DestroyWithTween}); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("waitDuration", &PanelGameLoadingBase::waitDuration);
    }

    float waitDuration = 2;  // seconds
};

class PanelGameLoadingTutorial : public PanelGameLoadingBase {};
