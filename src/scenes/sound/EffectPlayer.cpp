/*
 * Keeps a record of each copy it plays, with the volume and loop flag it had at the start, and
 * restores the copy from that record before recycling it. Looping and teleport sounds are also
 * held in lists of their own, so a copy that goes home has to leave those too. RemoveEnded sends
 * home the sources that have stopped, and Remove a single one on demand.
 */
#include "scenes/sound/EffectPlayer.h"

#include "enginekit/objects/ObjectPool.h"
#include "scenes/assets/TemplateSpawning.h"

#include <algorithm>

EffectPlayer::Source EffectPlayer::Play(Ref<Object> soundTemplate, Ref<Object> pivot) {
    Source source = TemplateUtil::CreateSfx(soundTemplate);
    if (!source) return {};
    if (pivot) {
        source->object().SetParent(pivot, engine::Keep::localPose);
        source->object().SetLocalScale(Vec3(1));
    }
    source->Play();
    // Both values must be noted here, before Loop or a fade changes them.
    playingSfxList.push_back({source, source->volume, source->loop});
    return source;
}

void EffectPlayer::Loop(SoundType type, const Sources& sources) {
    if (sources.empty()) return;
    for (const Source& source : sources) source->loop = true;
    loopingSounds[type] = sources;
}

void EffectPlayer::StopLoop(SoundType type) {
    // The entry is taken out first, so IsLooping is already false while the fade runs.
    auto loop = loopingSounds.extract(type);
    if (!loop) return;
    for (const Source& source : loop.mapped()) {
        if (source) fader_.FadeOut(source, source->volume, true);
    }
}

void EffectPlayer::StopLoops() {
    while (!loopingSounds.empty()) StopLoop(loopingSounds.begin()->first);
}

void EffectPlayer::EndTeleport() {
    for (const Source& source : std::exchange(teleportSoundList, {})) {
        if (source) fader_.FadeOut(source, source->volume, false);
    }
}

void EffectPlayer::RemoveEnded() {
    std::erase_if(playingSfxList, [](const Playing& effect) { return !effect.source; });
    // Walks backwards, because Remove erases from this same list.
    for (size_t i = playingSfxList.size(); i-- > 0;) {
        if (!playingSfxList[i].source->isPlaying()) Remove(playingSfxList[i].source);
    }
}

bool EffectPlayer::Remove(Source source) {
    auto found = std::ranges::find(playingSfxList, source, &Playing::source);
    if (!source || found == playingSfxList.end()) return false;
    // Copied out, since erasing makes `found` invalid.
    const Playing effect = *found;
    playingSfxList.erase(found);
    SendHome(effect);
    return true;
}

void EffectPlayer::DestroyAll() {
    for (const Playing& effect : std::exchange(playingSfxList, {})) {
        if (effect.source) effect.source->object().DestroyNow();
    }
    loopingSounds.clear();
    teleportSoundList.clear();
}

void EffectPlayer::SendHome(const Playing& effect) {
    // Nothing may hold on to a copy that is about to play for somebody else.
    fader_.Forget(effect.source);
    std::erase(teleportSoundList, effect.source);
    for (auto& [type, sources] : loopingSounds) std::erase(sources, effect.source);
    // A copy that came with volume 0.8 and was faded to 0 goes back with 0.8; otherwise its next
    // user would hear nothing.
    effect.source->volume = effect.volume;
    effect.source->loop = effect.loop;

    // Without a pool, or when a change of scene has cleared it, the copy would stay under the manager for ever.
    Ref<Object> copy = &effect.source->object();
    const bool wasPooled = ObjectPool::IsSpawned(copy);
    ObjectPool::Recycle(copy);
    if (!wasPooled || ObjectPool::IsSpawned(copy)) copy->DestroyNow();
}
