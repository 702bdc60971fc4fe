// The effects that are sounding: pooled copies of sound templates, each of which goes home as it came when it is done.
#pragma once

#include "model/enums/Sounds.h"
#include "scenes/sound/SoundFader.h"

#include <map>

class EffectPlayer {
public:
    using Source = SoundFader::Source;
    using Sources = std::vector<Source>;

    explicit EffectPlayer(SoundFader& fader) : fader_(fader) {}

    /// None for no template. With a pivot the sound moves with that object.
    Source Play(Ref<Object> soundTemplate, Ref<Object> pivot = {});

    /// Makes these sources repeat until `StopLoop`, which fades them out.
    void Loop(SoundType type, const Sources& sources);
    bool IsLooping(SoundType type) const { return loopingSounds.contains(type); }
    void StopLoop(SoundType type);
    void StopLoops();

    /// A teleport's sound is longer than most teleports: its end fades it out.
    void StartTeleport(Sources sources) { teleportSoundList = std::move(sources); }
    void EndTeleport();

    /// Once a frame.
    void RemoveEnded();
    /// False when it is no effect.
    bool Remove(Source source);
    void DestroyAll();

private:
    struct Playing {
        Source source;
        float volume;  // these two as authored
        bool loop;
    };

    void SendHome(const Playing& effect);

    SoundFader& fader_;
    std::vector<Playing> playingSfxList;
    std::map<SoundType, Sources> loopingSounds;
    Sources teleportSoundList;
};
