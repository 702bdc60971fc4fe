/*
 * Notes requests for phone features in the event log and keeps the little state that the game can
 * ask about: the scheduled notifications, the permission's answer and whether a clip plays.
 */
#include "engine/platform/services/Phone.h"

#include "engine/base/EventLog.h"

#include <fmt/core.h>

#include <utility>

namespace engine {

Notifications& Notifications::Get() {
    return PerSession<Notifications>();
}

void Notifications::Schedule(const Notification& notification) {
    scheduled[notification.id] = notification;
    // Whole seconds only: a delay of 1500 ms is noted as 1 s.
    EventLog::Note(fmt::format("notification in {} s: {}", notification.delay / 1000, notification.message));
}

void Haptics::Play(Style style) {
    EventLog::Note("haptic " + EnumName(style));
}

void Haptics::Cancel() {
    EventLog::Note("haptic cancelled");
}

StoragePermission& StoragePermission::Get() {
    return PerSession<StoragePermission>();
}

void StoragePermission::Request(Delegate<void(const std::string&)> onAnswer) {
    asking.Answer([this, onAnswer](Outcome outcome) {
        isGranted = outcome == Outcome::done;
        // Only a refusal by the player sets this. A failure clears both flags, though the game
        // hears "denied" either way.
        wouldExplain = outcome == Outcome::refused;
        onAnswer(isGranted ? "success" : "denied");
    });
}

void Share(const std::string& title, const std::string& message, const std::string& pictureFile) {
    EventLog::Note(fmt::format("share '{}' '{}' '{}'", title, message, pictureFile));
}

void PlayFullScreenMovie(const std::string& file) {
    EventLog::Note("movie " + file);
}

void MovieClip::Play() {
    // The order matters: without a source the exchange is not reached and the clip stays stopped.
    // A clip that is already playing is not noted again, but one that was paused is.
    if (source.empty() || std::exchange(isPlaying_, true)) return;
    EventLog::Note("clip " + source);
}

}  // namespace engine
