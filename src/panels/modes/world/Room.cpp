#include "Rooms.h"

void Rooms::WorldLists() {}
