/*
 * Fills in a title and a text through the callback given to `StartTweenDelay`, and closes with a
 * tween after a hook for derived classes.
 */
#include "ui/common/PanelConfirmBase.h"

void PanelConfirmBase::Init(std::string title, std::string desc) {
    StartTweenDelay([this, title, desc] {
        // An empty string does clear the text here; only `NoText` keeps the template's.
        if (title != NoText) SetTitle(title);
        if (desc != NoText) SetDesc(desc);
    });
}

void PanelConfirmBase::Close() {
    OnBeforeClosing();
    DestroyWithTween();
}

void PanelConfirmBase::InitPanel() {
    autoStartTween = false;
    if (!btnClose) Log::Error("btnClose is null");
    AddClick(btnClose, &PanelConfirmBase::OnClick_Close);
    BasePanel::InitPanel();
}
