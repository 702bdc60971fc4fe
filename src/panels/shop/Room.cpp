#include "Rooms.h"

void Rooms::Shops() {}
