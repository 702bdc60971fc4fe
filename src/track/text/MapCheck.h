// Reads a whole map text before anything is built of it, so that a damaged one stops at the door and not half-way.
// Both throw `FormatError`, which names the record and says what is wrong with it.
#pragma once

#include <string_view>

void CheckTrackText(std::string_view text);
void CheckLobbyText(std::string_view text);
