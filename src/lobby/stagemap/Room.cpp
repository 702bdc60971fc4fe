#include "Rooms.h"

void Rooms::StageMap() {}
