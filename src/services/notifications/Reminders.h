// The look that the game's and the library's reminders share, and their way to the phone.
#pragma once

#include <string>

namespace Reminders {

/// The class that takes them on the phone's side.
inline constexpr char ManagerClass[] = "engine.Notifications";

/// Takes the place of the one with the same id.
void Schedule(int id, int seconds, const std::string& title, const std::string& message, const std::string& icon);
void CancelAll();

}  // namespace Reminders
