/*
 * Shows or hides parts of a track by the graphics quality. Each of the three classes applies the
 * current level once and then follows the quality event. DecoControl works on shadows gathered
 * while the track is built; the other two work on lists of their own objects.
 */
#include "track/build/DecoControl.h"

#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"
#include "track/Quality.h"

void DecoControl::Add(Ref<Object> deco) {
    decos.push_back(deco);
    if (const Ref<Object> shadow = FindShadow(*deco)) shadows.push_back(shadow);
}

// Call it after the decorations have been added: a shadow added later keeps its own state until
// the quality changes.
void DecoControl::Init() {
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &DecoControl::OnChangeGameQuality);
    SetShadowActive(G.gameQuality);
}

void DecoControl::SetShadowActive(float level) {
    Quality::Show(shadows, level == UserStorage::QUALITY_HIGH);
}

Ref<Object> DecoControl::FindShadow(const Object& deco) {
    // Looks at direct children only and stops at the first one with the tag.
    for (int index = 0; index < deco.childCount(); ++index) {
        if (deco.child(index).tag == "objectShadow") return &deco.child(index);
    }
    return {};
}

void DecoControl::OnChangeGameQuality(const EUIEvent& event) {
    SetShadowActive(event.quality);
}

void HeavyDeco::SetEffectActive(float level) {
    Quality::Show(effects, Quality::IsHigh(level));
}

void HeavyDeco::OnFirstFrame() {
    // Without a dispatcher the current level is still applied, but later changes are not followed.
    if (G.ED) G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &HeavyDeco::OnChangeGameQuality);
    SetEffectActive(G.gameQuality);
}

void HeavyDeco::OnChangeGameQuality(const EUIEvent& event) {
    SetEffectActive(event.quality);
}

// At the normal level `objectsNormal` is hidden while `objectsLow` and `objectsVeryLow` show. At
// the low level only `objectsVeryLow` is left, and below that nothing.
void ObjectLevelControl::SetLevel(float level) {
    const bool isHigh = Quality::IsHigh(level);
    const bool isAboveLow = isHigh || Quality::Is(level, UserStorage::QUALITY_NORMAL);
    Quality::Show(objectsHigh, false);
    Quality::Show(objectsNormal, isHigh);
    Quality::Show(objectsLow, isAboveLow);
    Quality::Show(objectsVeryLow, isAboveLow || Quality::Is(level, UserStorage::QUALITY_LOW));
}

void ObjectLevelControl::OnFirstFrame() {
    if (G.ED) {
        G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &ObjectLevelControl::OnChangeGameQuality);
    }
    SetLevel(G.gameQuality);
}

void ObjectLevelControl::OnChangeGameQuality(const EUIEvent& event) {
    SetLevel(event.quality);
}
