#include "Rooms.h"

void Rooms::ReadyPanels() {}
