/*
 * Keeps a list of running fades and moves each that is due by one pass a step. Entries are only
 * cleared while the list is walked and swept out afterwards, so a disposal cannot upset the loop.
 */
#include "scenes/sound/SoundFader.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int FadePasses = 20;
constexpr float FadePassSeconds = 0.1f;
constexpr float HandOverVolume = 0.5f;

}  // namespace

void SoundFader::FadeIn(Source sound, float targetVolume, Source after) {
    if (sound) Start({.sound = sound, .from = 0, .to = targetVolume, .restingVolume = targetVolume, .after = after});
}

void SoundFader::FadeOut(Source sound, float startVolume, bool destroy) {
    if (!sound) return;
    const Fade* running = Find(sound);  // half-way through a fade, the present volume is not the one to return to
    const float resting = running ? running->restingVolume : sound->volume;
    Start({.sound = sound, .from = startVolume, .to = 0, .restingVolume = resting, .destroy = destroy});
}

void SoundFader::Finish(Source sound) {
    Fade* fade = Find(sound);
    if (!fade) return;
    fade->sound = {};  // `Step` sweeps it up
    sound->volume = fade->restingVolume;
    if (fade->destroy) remove_(sound);
}

void SoundFader::Forget(Source sound) {
    if (Fade* fade = Find(sound)) fade->sound = {};
}

void SoundFader::Step(float seconds) {
    for (Fade& fade : fadeInOutTasks) {
        if (!fade.sound || (fade.wait -= seconds) > 0) continue;
        // The first pass is made in Start, the twentieth about 1.9 seconds later, and Finish
        // follows at about 2.
        fade.passes < FadePasses ? Pass(fade) : Finish(fade.sound);
    }
    std::erase_if(fadeInOutTasks, [](const Fade& fade) { return !fade.sound; });
}

SoundFader::Fade* SoundFader::Find(const Source& sound) {
    auto found = std::ranges::find(fadeInOutTasks, sound, &Fade::sound);
    // Finished entries hold a null sound, which a search for null would otherwise match.
    return sound && found != fadeInOutTasks.end() ? &*found : nullptr;
}

void SoundFader::Start(Fade fade) {
    Fade* running = Find(fade.sound);
    if (running && running->destroy) return;
    fade.sound->volume = fade.from;
    Pass(running ? * running = fade : fadeInOutTasks.emplace_back(fade));
}

void SoundFader::Pass(Fade& fade) {
    // Added, not set, so that a late frame's overrun counts towards the next pass.
    fade.wait += FadePassSeconds;
    // A sound fading out from 0.8 gets to 0.48 on its eighth pass; only then do this fade's own
    // passes begin.
    if (fade.after && fade.after->volume >= HandOverVolume) return;
    fade.after = {};
    fade.sound->volume = std::lerp(fade.from, fade.to, static_cast<float>(++fade.passes) / FadePasses);
}
