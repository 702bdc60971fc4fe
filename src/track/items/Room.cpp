#include "Rooms.h"

void Rooms::Items() {}
