/*
 * Fills in the platform's notification from a few values, with a fixed colour and channel, and
 * clears what was scheduled.
 */
#include "services/notifications/Reminders.h"

#include "engine/platform/services/Phone.h"
#include "enginekit/device/DeviceUtil.h"

namespace Reminders {

// The platform takes milliseconds. The seconds are widened before they are multiplied, because 30
// days are 2,592,000,000 ms, more than a 32-bit int holds.
void Schedule(int id, int seconds, const std::string& title, const std::string& message, const std::string& icon) {
    engine::Notifications::Get().Schedule({.id = id,
                                           .delay = std::int64_t(seconds) * 1000,
                                           .title = title,
                                           .message = message,
                                           .ticker = message,
                                           .smallIcon = icon,
                                           .color = 0xFF4444,
                                           .packageName = Zelkin::DeviceUtil::GetPackageName(),
                                           .channel = "default"});
}

// Asks for no id, so the game's and the library's reminders go together.
void CancelAll() {
    engine::Notifications::Get().Clear();
}

}  // namespace Reminders
