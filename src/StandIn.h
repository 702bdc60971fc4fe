// Marks what only holds the place of a part of the game that is still to come. Search for the call to find them all.
#pragma once

#include <string_view>

/// Says in the log, once a session, that `operation` was answered by a stand-in.
void StandIn(std::string_view operation);
