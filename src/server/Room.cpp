#include "Rooms.h"
#include "engine/base/Session.h"
#include "server/requests/RequestAdventureResult.h"
#include "server/requests/RequestCrazyResult.h"

void Rooms::Server() {
    engine::RestoreAtSessionEnd(RequestAdventureClear::response, RequestCrazyClear::response);
}
