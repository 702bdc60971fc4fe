#include "Rooms.h"

void Rooms::Cars() {}
