#include "Rooms.h"

void Rooms::Rewards() {}
