#include "Rooms.h"

void Rooms::Collections() {}
