// The game's one start routine. Nothing happens in static constructors; `engine::EndSession` is the one reset.
#pragma once

#include <optional>
#include <string>

/// All that the game does before its first frame: `Boot`, the services, and asking for the first scene. The back ends
/// are chosen before it. With a `scene`, the game begins there.
void Launch(const std::optional<std::string>& scene = {});

/// Opens the rooms and sets up the game's globals, in the order in which they need each other.
void Boot();

/// See Rooms.h. `Boot` begins with it, and so does every test.
void OpenRooms();
