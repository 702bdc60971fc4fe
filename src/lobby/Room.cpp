#include "Rooms.h"

void Rooms::Lobby() {}
