/*
 * Readies the lobby's panels at creation, switched off and with their popup types set, and opens
 * them on request. The type must be there before OpenPanel, which sends it with the event.
 */
#include "panels/modes/ready/PanelGameReadyControl.h"

#include "engine/base/Session.h"
#include "model/G.h"
#include "model/events/EventCreator.h"

Ref<PanelGameReadyControl>& PanelGameReadyControl::instance() {
    return engine::PerSession<Ref<PanelGameReadyControl>>();
}

void PanelGameReadyControl::OnCreated() {
    instance() = this;
    using enum TYPE_POPUP;
    // The two selection panels take the plain race types; the ready panels take those ending in B.
    const std::pair<Ref<BasePanel>, TYPE_POPUP> panels[] = {
        {adv, gameReadyStage},    {crazy, gameReadyCrazy},       {race2Select, gameReadyRace2},
        {race2, gameReadyRace2B}, {race5Select, gameReadyRace5}, {race5, gameReadyRace5B},
    };
    for (const auto& [panel, type] : panels) {
        if (!panel) continue;
        panel->object().SetActive(false);
        panel->popupType = type;
        panel->destroy = false;
    }
}

void PanelGameReadyControl::OpenPanel(Ref<BasePanel> panel) {
    if (!panel) return Log::Warn("this lobby has no such ready panel");
    panel->object().SetActive(true);
    panel->Initialize();
    G.DispatchEvent(EventCreator::OpenPopup(panel->popupType, &panel->object()));
}
