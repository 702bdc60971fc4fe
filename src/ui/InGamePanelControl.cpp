/*
 * Registers the scene's ready-made panels by type, switched off, and opens one by switching it on
 * and running its opening anew.
 */
#include "ui/InGamePanelControl.h"

#include "model/G.h"
#include "model/events/EventCreator.h"

Ref<BasePanel> InGamePanelControl::OpenPanel(TYPE_POPUP type) {
    // A type that was never registered yields an empty entry, and so no panel.
    const Ref<BasePanel> panel = instance ? instance->cache_[type] : nullptr;
    if (!panel) return {};
    panel->object().SetActive(true);
    panel->Initialize();
    if (G.ED) G.DispatchEvent(EventCreator::OpenPopup(type, &panel->object()));
    return panel;
}

void InGamePanelControl::OnCreated() {
    instance = this;
    for (const auto& [type, panel] : panelInfos) {
        panel->object().SetActive(false);
        panel->popupType = type;
        panel->destroy = false;
        cache_[type] = panel;
    }
}
