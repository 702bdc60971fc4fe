#include "Rooms.h"

void Rooms::Obstacles() {}
