#include "Rooms.h"
#include "engine/base/Session.h"
#include "play/Game.h"

void Rooms::Play() {
    engine::RestoreAtSessionEnd(Game);
}
