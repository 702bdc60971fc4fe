#include "scenes/animation/AniEventListenerBase.h"

#include "engine/animation/ClipPlayer.h"

Value AniEventListenerBase::AnimEventData::argument() const {
    if (!stringParam.empty()) return stringParam;
    return floatParam != 0 ? Value(floatParam) : Value(intParam);
}

void AniEventListenerBase::InitAnimEvents() {
    RemoveAllAnimEvent();
    InsertAnimEvents();
}

void AniEventListenerBase::RemoveAllAnimEvent() {
    for (engine::ClipState& state : object().Get<engine::ClipPlayer>()->states()) state.events.clear();
}

void AniEventListenerBase::InsertAnimEvents() {
    Ref<engine::ClipPlayer> anim = object().Get<engine::ClipPlayer>();
    for (const AnimEventData& data : animEventDataList) {
        if (anim->Has(data.clipName))
            anim->state(data.clipName).events.push_back({data.time, data.eventName, data.argument()});
    }
}
