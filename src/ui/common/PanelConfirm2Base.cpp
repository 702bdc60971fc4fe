/*
 * Puts a question with two buttons and hands the answer to a callback. Either button goes through
 * `Answer`, which closes the panel and then calls back, while `Close` alone calls nobody.
 */
#include "ui/common/PanelConfirm2Base.h"

void PanelConfirm2Base::Init(Delegate<void(bool)> onConfirm, std::string title, std::string desc) {
    onConfirm_ = std::move(onConfirm);
    StartTweenDelay([this, title, desc] {
        if (!title.empty()) lbTitle->SetText(title);
        if (!desc.empty()) lbDesc->SetText(desc);
    });
}

void PanelConfirm2Base::Close() {
    OnBeforeClosing();
    DestroyWithTween();
}

void PanelConfirm2Base::InitPanel() {
    autoStartTween = false;
    AddClick(btnClose, &PanelConfirm2Base::OnClick_Close);
    AddClick(btnConfirm, &PanelConfirm2Base::OnClick_Confirm);
    BasePanel::InitPanel();
}

void PanelConfirm2Base::Answer(bool yes) {
    Close();
    // Moved out of the field before it runs, so the panel keeps no callback that it has already
    // used.
    std::exchange(onConfirm_, {})(yes);
}
