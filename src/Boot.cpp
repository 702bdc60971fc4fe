#include "Boot.h"

#include "constants/Constants.h"
#include "engine/base/Session.h"
#include "model/G.h"

void Boot() {
    engine::AtSessionEnd(Constants::Reset);
    G::Boot();
}
