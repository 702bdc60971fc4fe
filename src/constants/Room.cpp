#include "Rooms.h"
#include "constants/Constants.h"
#include "engine/base/Session.h"

void Rooms::Vocabulary() {
    using namespace Constants;
    engine::RestoreAtSessionEnd(APP_URL, DB_VERSION, DB_URL, L10N_VERSION, L10N_URL, L10N_ZIP_URL);
}
