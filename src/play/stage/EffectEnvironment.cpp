#include "play/stage/EffectEnvironment.h"

#include "core/collections/DictionaryExtensions.h"
#include "play/car/params/ParamControl.h"

EffectEnvironment::EffectEnvironment(ParamControl& ctlParam, TYPE_WEATHER weather)
    : weather(weather),
      accDecEffect(DictionaryExtensions::Get(ctlParam.setting->weatherEffectAcc, weather, 0.f)),
      speedMaxDecEffect(DictionaryExtensions::Get(ctlParam.setting->weatherEffectSpeed, weather, 0.f)),
      ctlParam(ctlParam) {
    constexpr size_t Room = 10;  // so that driving onto a belt allocates nothing
    pushClampOffsets.reserve(Room);
    pushOffsets.reserve(Room);
}

void EffectEnvironment::Reset() {
    pushClampOffsets.clear();
    pushOffsets.clear();
    CalcPushOffset();
}

void EffectEnvironment::ApplyWeatherEffect() {
    CarSetting& setting = *ctlParam.setting;
    const auto weaken = [&](const char* name, float& value, float share) {
        if (share <= 0) return;
        setting.weatherEffectedParamOrig[name] = value;
        if (!DictionaryExtensions::Get(setting.weatherIgnore, weather, false)) value -= value * share;
    };
    weaken("acc", setting.acc, accDecEffect);
    weaken("speedMax", setting.speedMax, speedMaxDecEffect);
}

void EffectEnvironment::RemoveWeatherEffect() {
    CarSetting& setting = *ctlParam.setting;
    for (const auto& [name, original] : std::exchange(setting.weatherEffectedParamOrig, {})) {
        (name == "acc" ? setting.acc : setting.speedMax) = original;
    }
}

void EffectEnvironment::AddPushOffset(int obsUid, Vec3 offset, bool isClamp) {
    std::vector<OffsetInfo>& pushes = isClamp ? pushClampOffsets : pushOffsets;
    const auto push = std::ranges::find(pushes, obsUid, &OffsetInfo::obsUid);
    if (push == pushes.end()) {
        pushes.push_back({obsUid, offset});
    } else {
        push->pos += offset;
    }
    CalcPushOffset();
}

void EffectEnvironment::ClearPushOffset(int obsUid) {
    const auto isOwn = [obsUid](const OffsetInfo& push) { return push.obsUid == obsUid; };
    std::erase_if(pushClampOffsets, isOwn);
    std::erase_if(pushOffsets, isOwn);
    CalcPushOffset();
}

void EffectEnvironment::CalcPushOffset() {
    pushClampOffset = pushOffset = Vec3(0);
    for (const OffsetInfo& push : pushClampOffsets) pushClampOffset += push.pos;
    for (const OffsetInfo& push : pushOffsets) pushOffset += push.pos;
}
