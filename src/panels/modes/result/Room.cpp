#include "Rooms.h"

void Rooms::Results() {}
