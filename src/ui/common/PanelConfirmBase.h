// The base of the panels that have a title, a text and one button. They stay hidden until one of the `Init`s is called.
#pragma once

#include "engine/ui/Label.h"
#include "ui/BasePanel.h"

class PanelConfirmBase : public BasePanel {
public:
    static constexpr char NoText[] = "NT";  // the template's own stays

    void Init(std::string title = NoText, std::string desc = NoText);
    void InitWithTitle(std::string title) { Init(std::move(title)); }
    void InitWithDesc(std::string desc) { Init(NoText, std::move(desc)); }
    void SetTitle(std::string title) { lbTitle->SetText(std::move(title)); }
    void SetDesc(std::string desc) { lbDesc->SetText(std::move(desc)); }

    void Close() override;

    static void Describe(auto& d) {
        BasePanel::Describe(d);
        d.Field("btnClose", &PanelConfirmBase::btnClose);
        d.Field("lbTitle", &PanelConfirmBase::lbTitle);
        d.Field("lbDesc", &PanelConfirmBase::lbDesc);
    }

    Ref<engine::Button> btnClose;
    Ref<engine::Label> lbTitle, lbDesc;

protected:
    void InitPanel() override;
    virtual void OnBeforeClosing() {}
};
