/*
 * Gives each target at most one shadow projector and moves it after that target every frame.
 * AddShadow takes the projector's object from its parent, puts it under one manager per session
 * and records its offset in a ShadowData. OnFrame adds that offset to the target's position.
 * PlimboProjectorData shares the same ShadowData, so the height it writes moves the shadow at the
 * next OnFrame. It copies the normal values when constructed, so construct it before anything
 * enlarges the shadow.
 */
#include "track/build/InGameShadowManager.h"

#include "engine/base/Session.h"
#include "engine/object/Object.h"

InGameShadowManager::PlimboProjectorData::PlimboProjectorData(CheckedPtr<ShadowData> shadow)
    : shadowData(shadow),
      farOrig(shadow->projector->reach),
      radiusOrig(shadow->projector->orthographicSize),
      relativeOrigPosY(shadow->relativePos.y) {}

void InGameShadowManager::PlimboProjectorData::ChangeIntoGiant() {
    // An orthographic size is half a height, so half the angle is used: 11.54 * tan(2.36°) is
    // about 0.476.
    Set(FAR_GIANT, RELATIVE_POS_Y_GIANT * std::tan(glm::radians(FOV_GIANT / 2)), RELATIVE_POS_Y_GIANT);
}

void InGameShadowManager::PlimboProjectorData::Restore() {
    Set(farOrig, radiusOrig, relativeOrigPosY);
}

void InGameShadowManager::PlimboProjectorData::Set(float reach, float radius, float height) {
    shadowData->projector->reach = reach;
    shadowData->projector->orthographicSize = radius;
    shadowData->relativePos.y = height;
}

InGameShadowManager& InGameShadowManager::Instance() {
    auto& instance = engine::PerSession<Ref<InGameShadowManager>>();
    if (!instance) instance = Object::Create("InGameShadowManager")->Add<InGameShadowManager>();
    return *instance;
}

auto InGameShadowManager::AddShadow(Ref<ShadowProjector> projector, Ref<Object> target, std::string name)
    -> CheckedPtr<ShadowData> {
    InGameShadowManager& manager = Instance();
    const auto isTaken = [&](const CheckedPtr<ShadowData>& each) { return each->target == target; };
    // This comes before any change, so a refused projector keeps its parent, name and enabled
    // state.
    if (std::ranges::any_of(manager.shadowDataList, isTaken)) return nullptr;

    projector->SetEnabled(false);
    Object& shadow = projector->object();
    // A local position depends on the parent, so it is read before SetParent changes that.
    manager.shadowDataList.push_back(MakeChecked<ShadowData>(ShadowData{projector, target, shadow.localPosition()}));
    shadow.SetParent(&manager.object());
    shadow.name = std::move(name);
    return manager.shadowDataList.back();
}

void InGameShadowManager::OnFrame() {
    for (const CheckedPtr<ShadowData>& each : shadowDataList) {
        if (each->target) each->projector->object().SetPosition(each->target->position() + each->relativePos);
    }
}
