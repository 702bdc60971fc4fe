// Plays the items of content/settings/Sounds.yaml, as far as the player's two switches allow.
#pragma once

#include <string>
#include <vector>

namespace Zelkin {

struct SoundItemInfo {
    std::string categoryName;
    std::string itemId;
    bool isMusic = false;

    static void Describe(auto& d) {
        d.Field("categoryName", &SoundItemInfo::categoryName);
        d.Field("itemId", &SoundItemInfo::itemId);
        d.Field("isMusic", &SoundItemInfo::isMusic);
    }
};

namespace SoundUtil {

// Switching one off keeps new sounds from starting; what is playing goes on.
inline bool useSFX = true;
inline bool useBGM = true;

/// Music replaces other music at once, and goes on undisturbed when it is playing already.
void Play(const SoundItemInfo& info, float volume = 1);
void PlaySFX(const std::string& name);
/// For a music item, whatever music is playing. Fades are seconds.
void Stop(const SoundItemInfo& info, float fadeOut = 0);
void StopMusic(float fadeOut = 0);
// Every sound.
void Pause();
void Resume();

bool IsPlaying(const SoundItemInfo& info);
bool IsPlaying(const std::string& itemId);
bool IsPlayingMusic();

std::vector<std::string> GetCategoryNames();
std::vector<std::string> GetCategoryItemIds(const std::string& categoryName);
bool HasAudio(const std::string& categoryName, const std::string& itemId);

}  // namespace SoundUtil
}  // namespace Zelkin
