// The base of the components that play one sound when something happens to their object.
#pragma once

#include "Common.h"
#include "engine/object/Object.h"
#include "enginekit/sound/SoundUtil.h"

namespace Zelkin {

class SoundPlayBase : public Component {
public:
    virtual bool canPlay() const { return enabled(); }
    virtual void Play() { SoundUtil::Play(target); }
    virtual void Stop(float fadeOut = 0) { SoundUtil::Stop(target, fadeOut); }

    static void Describe(auto& d) {
        d.Field("target", &SoundPlayBase::target);
        d.Operation("Play", &SoundPlayBase::Play);
    }

    SoundItemInfo target;
};

/// Plays at the moment of its life that `trigger` names. Being switched on or off sounds whatever `canPlay` says.
template <class Triggers, Triggers usualTrigger>
class SoundPlayTriggered : public SoundPlayBase {
public:
    using Trigger = Triggers;

    void OnCreated() override { PlayOn(Trigger::OnAwake); }
    void OnFirstFrame() override { PlayOn(Trigger::OnStart); }
    void OnEnabled() override {
        if (trigger == Trigger::OnActivate) Play();
    }
    void OnDisabled() override {
        if (trigger == Trigger::OnDeactivate) Play();
    }

    static void Describe(auto& d) {
        SoundPlayBase::Describe(d);
        d.Field("trigger", &SoundPlayTriggered::trigger);
    }

    Trigger trigger = usualTrigger;

protected:
    void PlayOn(Trigger happened) {
        if (trigger == happened && canPlay()) Play();
    }
};

}  // namespace Zelkin
