#include "model/events/EventCreator.h"

namespace EventCreator {
namespace {

constexpr size_t InitialPoolSize = 5;

template <class... Payloads>
void ForPoolsOf(auto action) {
    (action(Pool<Payloads>()), ...);
}

void ForEachPool(auto action) {
    ForPoolsOf<EUIEvent, EGameEvent, EActionEvent, EJumpEvent, EFeverEvent, EBatteryEvent, EScoreEvent, EMissionEvent,
               EParamEvent, EHitItemEvent, EHitObstacleEvent, ESceneEvent, ETutorialEvent>(action);
}

using ItemHit = With<&EHitItemEvent::pos, &EHitItemEvent::itemType, &EHitItemEvent::isBig>;

}  // namespace

void Init() {
    ForEachPool([](auto& pool) {
        if (pool.empty()) pool.resize(InitialPoolSize);
    });
}

void Clear() {
    ForEachPool([](auto& pool) {
        for (EventBase& payload : pool) payload.Clear();
    });
}

EUIEvent& ChangeBgmVolume(float) {
    return GetEvent<EUIEvent>(CHANGE_BGM_VOLUME);
}

EUIEvent& ChangeSfxVolume(float) {
    return GetEvent<EUIEvent>(CHANGE_SFX_VOLUME);
}

EParamEvent& CarParamChangeEvent(std::string type, bool isStart) {
    return With<&EParamEvent::paramName>{isStart ? PARAM_START : PARAM_END}(std::move(type));
}

EHitItemEvent& HitScoreEvent(Vec3 pos, TYPE_ITEM type) {
    bool isBig = type == TYPE_ITEM::scoreBig;
    return ItemHit{isBig ? BIG_SCORE : SCORE}(pos, type, isBig);
}

EHitItemEvent& HitCoinEvent(Vec3 pos, TYPE_ITEM type) {
    bool isBig = type == TYPE_ITEM::coinBig;
    return ItemHit{isBig ? BIG_COIN : COIN}(pos, type, isBig);
}

EHitItemEvent& HitBatteryEvent(Vec3 pos, TYPE_ITEM type) {
    return ItemHit{BATTERY}(pos, type, type == TYPE_ITEM::batteryBig);
}

}  // namespace EventCreator
