/*
 * Applies the graphics quality twice over: once on the first frame from `G.gameQuality`, then from
 * each quality event. The shadow shows from normal upwards, the effect at high alone. Without a
 * dispatcher the first setting still holds, but later changes go unheard.
 */
#include "track/obstacles/looks/ChaserControl.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "model/events/PlimboEventType.h"
#include "track/Quality.h"

void ChaserControl::SetShadowActive(float quality) {
    shadow->SetActive(Quality::IsAtLeastNormal(quality));
}

void ChaserControl::SetEffectActive(float quality) {
    effect->SetActive(Quality::IsHigh(quality));
}

void ChaserControl::OnFirstFrame() {
    if (G.ED) G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &ChaserControl::OnChangeGameQuality);
    SetShadowActive(G.gameQuality);
    SetEffectActive(G.gameQuality);
}

void ChaserControl::OnChangeGameQuality(const EUIEvent& event) {
    SetShadowActive(event.quality);
    SetEffectActive(event.quality);
}
