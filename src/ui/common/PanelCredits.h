// The credits, which roll by themselves, and five times as fast while the skip button is held.
#pragma once

#include "ui/common/PlainPanel.h"

class PanelCredits : public PlainPanel {
public:
    void OnPress_BtnSkip();
    void OnRelease_BtnSkip();

    /// A button that goes with its panel is never released.
    void OnDisabled() override { OnRelease_BtnSkip(); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelCredits::btnClose);
        d.Field("btnSkip", &PanelCredits::btnSkip);
    }

    Ref<engine::Button> btnClose, btnSkip;

protected:
    void InitPanel() override;

private:
    bool isSkipping_ = false;
};
