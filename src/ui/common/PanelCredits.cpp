/*
 * Speeds up the engine's time while the skip button is held and sets it back on release or when
 * the panel is disabled.
 */
#include "ui/common/PanelCredits.h"

#include "engine/time/Time.h"

void PanelCredits::OnPress_BtnSkip() {
    isSkipping_ = true;
    engine::Time::SetScale(5);
}

void PanelCredits::OnRelease_BtnSkip() {
    // Also called by `OnDisabled`, so the scale is touched only if this panel had raised it.
    if (std::exchange(isSkipping_, false)) engine::Time::SetScale(1);
}

void PanelCredits::InitPanel() {
    AddClick(btnClose, &PanelCredits::OnClick_Close);
    btnSkip->onPress.Add({this, [this](bool isDown) { isDown ? OnPress_BtnSkip() : OnRelease_BtnSkip(); }});
    BasePanel::InitPanel();
}
