#include "track/build/DecoControl.h"

#include "core/numbers/MathUtil.h"
#include "model/G.h"
#include "model/events/EventDispatcher.h"
#include "model/events/Payloads.h"

bool IsQuality(float level, float wanted) {
    return Zelkin::MathUtil::IsSame(level, wanted, 0.01f);
}

void SetAllActive(const std::vector<Ref<Object>>& objects, bool active) {
    for (const Ref<Object>& each : objects) {
        if (each) each->SetActive(active);
    }
}

void DecoControl::Add(Ref<Object> deco) {
    decos.push_back(deco);
    if (const Ref<Object> shadow = FindShadow(*deco)) shadows.push_back(shadow);
}

void DecoControl::Init() {
    G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &DecoControl::OnChangeGameQuality);
    SetShadowActive(G.gameQuality);
}

void DecoControl::SetShadowActive(float level) {
    SetAllActive(shadows, level == UserStorage::QUALITY_HIGH);
}

Ref<Object> DecoControl::FindShadow(const Object& deco) {
    for (int index = 0; index < deco.childCount(); ++index) {
        if (deco.child(index).tag == "objectShadow") return &deco.child(index);
    }
    return {};
}

void DecoControl::OnChangeGameQuality(const EUIEvent& event) {
    SetShadowActive(event.quality);
}

void HeavyDeco::SetEffectActive(float level) {
    SetAllActive(effects, IsQuality(level, UserStorage::QUALITY_HIGH));
}

void HeavyDeco::OnFirstFrame() {
    if (G.ED) G.ED->AddEventListener(PlimboEventType::CHANGE_GAME_QUALITY, this, &HeavyDeco::OnChangeGameQuality);
    SetEffectActive(G.gameQuality);
}

void HeavyDeco::OnChangeGameQuality(const EUIEvent& event) {
    SetEffectActive(event.quality);
}

void ObjectLevelControl::SetLevel(float level) {
    const bool isHigh = IsQuality(level, UserStorage::QUALITY_HIGH);
    const bool isAboveLow = isHigh || IsQuality(level, UserStorage::QUALITY_NORMAL);
    SetAllActive(objectsHigh, false);
    SetAllActive(objectsNormal, isHigh);
    SetAllActive(objectsLow, isAboveLow);
    SetAllActive(objectsVeryLow, isAboveLow || IsQuality(level, UserStorage::QUALITY_LOW));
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
