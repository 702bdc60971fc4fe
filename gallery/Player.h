// Plays the game for the gallery: the steps of a script, and two more that open a panel directly.
#pragma once

#include "Entry.h"

#include <functional>

namespace Player {

inline const std::vector<std::string> Accounts = {"new", "played"};
inline const std::vector<std::string> Languages = {"en", "ko"};

/// Starts the game as the program does, on a device in the country that one of the first steps may name.
void Start(const std::string& account, const std::string& language, const Entry::Steps& firstSteps);

/// Throws at the first one that fails.
void Take(const Entry::Steps& steps);
void Take(const std::string& step);
/// Whether the steps go round the interface.
bool AreDirect(const Entry::Steps& steps);

/// False when it has not come true within that many seconds.
bool WaitFor(double seconds, const std::function<bool()>& condition);

}  // namespace Player
