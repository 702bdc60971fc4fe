#include "Rooms.h"

void Rooms::SocialPanels() {}
