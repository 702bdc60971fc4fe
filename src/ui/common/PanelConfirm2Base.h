// The base of the panels that ask a question and have two buttons. They stay hidden until `Init` is called.
#pragma once

#include "engine/ui/Label.h"
#include "ui/BasePanel.h"

class PanelConfirm2Base : public BasePanel {
public:
    /// The answer comes while the panel is still on the screen; the back key gives none. An empty text leaves the
    /// template's.
    void Init(Delegate<void(bool)> onConfirm, std::string title, std::string desc);

    void Close() override;
    void OnClick_Close() override { Answer(false); }
    void OnClick_Confirm() { Answer(true); }

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("lbTitle", &PanelConfirm2Base::lbTitle);
        d.Field("lbDesc", &PanelConfirm2Base::lbDesc);
        d.Field("btnClose", &PanelConfirm2Base::btnClose);
        d.Field("btnConfirm", &PanelConfirm2Base::btnConfirm);
    }

    Ref<engine::Label> lbTitle, lbDesc;
    Ref<engine::Button> btnClose, btnConfirm;

protected:
    void InitPanel() override;
    virtual void OnBeforeClosing() {}

private:
    void Answer(bool yes);

    Delegate<void(bool)> onConfirm_;
};
