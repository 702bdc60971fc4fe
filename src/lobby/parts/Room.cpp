#include "Rooms.h"

void Rooms::LobbyParts() {}
