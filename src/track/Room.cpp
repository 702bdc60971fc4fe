#include "Rooms.h"

void Rooms::Track() {}
