#include "Boot.h"

#include "constants/Constants.h"
#include "engine/base/Session.h"

void Boot() {
    engine::AtSessionEnd(Constants::Reset);
}
