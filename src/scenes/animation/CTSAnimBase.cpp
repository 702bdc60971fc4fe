/*
 * Holds what both kinds of player share: reading the setup, starting the default clip and dealing
 * with an end. Init has to come first, since it fetches the clip player that the rest works on. An
 * end runs the callback before the end action, so the callback still finds the object as it was.
 */
#include "scenes/animation/CTSAnimBase.h"

#include "engine/base/Text.h"

void CTSAnimBase::Init(Object& owner, TYPE_CTS_END_ACTION action, const std::vector<std::string>& customActions) {
    endAction = action;
    anim = owner.Get<engine::ClipPlayer>();
    anim->clock = engine::Clock::game;
    for (const std::string& text : customActions) {
        std::vector<std::string> parts = engine::Split(text, "|");
        if (parts.size() == 3) {
            endActionList[parts[0]] = {engine::FromValue<TYPE_CTS_END_ACTION_ANIMATION>(parts[1]), parts[2]};
        } else {
            Log::Error("'{}' has the end action '{}', which should read like 'Open|0|Idle'", owner.path(), text);
        }
    }
}

void CTSAnimBase::Enable() {
    anim->playOnEnable ? Play() : Stop(false);
}

void CTSAnimBase::Play() {
    Stop(false);
    Play(anim->defaultClip());
}

void CTSAnimBase::Play(const std::string& stateName, engine::Wrap wrapMode) {
    if (engine::ClipState* state = Play(stateName)) state->wrap = wrapMode;
}

void CTSAnimBase::OnEnd() {
    // The callback is taken out before it runs, so a new one that it sets for the next clip is
    // kept.
    std::exchange(onEnd, nullptr)();
    if (!anim) return;  // the callback has destroyed the owner

    if (endAction == TYPE_CTS_END_ACTION::deactivate) anim->object().SetActive(false);
    if (endAction == TYPE_CTS_END_ACTION::destroy) anim->object().Destroy();
    if (endAction == TYPE_CTS_END_ACTION::custom) {
        // With "Open|0|Idle" the end of Open starts Idle, while a clip without an entry is
        // followed by nothing.
        if (auto next = endActionList.find(lastStateName); next != endActionList.end()) Play(next->second.target);
    }
}
