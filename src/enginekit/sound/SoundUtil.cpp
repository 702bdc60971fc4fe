/*
 * Sends each request to the music or to the sound effects, by the isMusic flag of the item. The
 * two switches are asked only when a sound is to start, so stopping works while they are off.
 * Music is told apart by the item now playing, effects by their own id.
 */
#include "enginekit/sound/SoundUtil.h"

#include "engine/audio/Audio.h"
#include "engine/audio/Sounds.h"

#include <algorithm>

namespace Zelkin::SoundUtil {

namespace Sounds = engine::Sounds;

void Play(const SoundItemInfo& info, float volume) {
    if (info.isMusic) {
        if (useBGM && !IsPlaying(info)) Sounds::PlayMusic(info.itemId, volume);
    } else if (useSFX) {
        Sounds::Play(info.itemId, volume);
    }
}

// The item has no category and isMusic stays false, so useSFX decides whether it is heard.
void PlaySFX(const std::string& name) {
    Play({.itemId = name});
}

void Stop(const SoundItemInfo& info, float fadeOut) {
    info.isMusic ? StopMusic(fadeOut) : Sounds::Stop(info.itemId, fadeOut);
}

void StopMusic(float fadeOut) {
    Sounds::StopMusic(fadeOut);
}

void Pause() {
    engine::Audio::Pause();
}

void Resume() {
    engine::Audio::Resume();
}

bool IsPlaying(const SoundItemInfo& info) {
    // The first test matters for an empty itemId: with no music on, it would equal the empty name
    // of the current music and count as playing.
    return info.isMusic ? IsPlayingMusic() && Sounds::CurrentMusic() == info.itemId : IsPlaying(info.itemId);
}

bool IsPlaying(const std::string& itemId) {
    return Sounds::IsPlaying(itemId);
}

bool IsPlayingMusic() {
    return !Sounds::CurrentMusic().empty();
}

std::vector<std::string> GetCategoryNames() {
    return Sounds::Categories();
}

std::vector<std::string> GetCategoryItemIds(const std::string& categoryName) {
    return Sounds::ItemsOf(categoryName);
}

// The id must match exactly, upper and lower case included.
bool HasAudio(const std::string& categoryName, const std::string& itemId) {
    return std::ranges::count(GetCategoryItemIds(categoryName), itemId) > 0;
}

}  // namespace Zelkin::SoundUtil
