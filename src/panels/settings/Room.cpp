#include "Rooms.h"

void Rooms::Settings() {}
