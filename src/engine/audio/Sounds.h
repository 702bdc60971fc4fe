// Sounds that belong to no object: the items of content/settings/Sounds.yaml, played by their id, and one channel for
// music. They go on across scenes. An unknown id or category is named in the log and does nothing.
#pragma once

#include <string>
#include <vector>

namespace engine::Sounds {

/// Beside whatever else is playing, itself included. Times are seconds.
void Play(const std::string& id, float volume = 1, float delay = 0, float startTime = 0);
/// Every playing of that item.
void Stop(const std::string& id, float fadeOut = 0);
bool IsPlaying(const std::string& id);

/// Ends the present music at once; one that is fading out fades on. Music ignores the listener's volume.
void PlayMusic(const std::string& id, float volume = 1, float delay = 0, float startTime = 0);
void StopMusic(float fadeOut = 0);
/// Its id; empty when there is none, or it has been stopped.
std::string CurrentMusic();

float CategoryVolume(const std::string& category);
/// Also of what is playing.
void SetCategoryVolume(const std::string& category, float volume);

// In the order of the file.
std::vector<std::string> Categories();
/// Empty for an unknown category.
std::vector<std::string> ItemsOf(const std::string& category);

}  // namespace engine::Sounds
