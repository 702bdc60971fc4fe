// What a phone does for a game and a desktop does not: reminders, vibration, the storage permission, the share sheet
// and full-screen movies. Here each deed is a line in the event log.
#pragma once

#include "engine/base/Enum.h"
#include "engine/platform/services/Responder.h"

#include <cstdint>
#include <map>
#include <string>

namespace engine {

struct Notification {
    int id = 0;
    std::int64_t delay = 0;  // milliseconds
    std::string title, message, ticker;
    bool hasSound = true;
    std::string soundName;
    bool vibrates = true;
    bool hasLights = true;
    std::string largeIcon, smallIcon;
    int color = 0;  // 0xRRGGBB
    std::string packageName, channel;
};

struct Notifications {
    static Notifications& Get();

    /// Replaces the one with the same id.
    void Schedule(const Notification& notification);
    void Clear() { scheduled.clear(); }

    std::map<int, Notification> scheduled;
};

namespace Haptics {

NAMED_ENUM(Style, default_, vibrate, light, medium, heavy, selection, success, warning, failure);

void Play(Style style);
void Cancel();

}  // namespace Haptics

struct StoragePermission {
    static StoragePermission& Get();

    /// The answer is "success" or "denied". After a refusal the system would explain before it asks again.
    void Request(Delegate<void(const std::string&)> onAnswer);

    bool canBeAsked = true;  // the program that hosts the game offers these questions
    bool isGranted = true;
    bool wouldExplain = false;
    Responder asking;
};

/// `pictureFile` is a name in the writable folder, or empty.
void Share(const std::string& title, const std::string& message, const std::string& pictureFile = "");

/// Returns when the movie is over, which here is at once.
void PlayFullScreenMovie(const std::string& file);

/// A movie on a texture. It keeps its state and shows no picture.
class MovieClip {
public:
    /// Nothing without a source.
    void Play();
    void Pause() { isPlaying_ = false; }
    bool isPlaying() const { return isPlaying_; }

    std::string source;  // a file

private:
    bool isPlaying_ = false;
};

}  // namespace engine
