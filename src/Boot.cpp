#include "Boot.h"

#include "constants/Constants.h"
#include "engine/base/Session.h"
#include "enginekit/AsyncTaskExtension.h"
#include "model/G.h"

void Boot() {
    engine::AtSessionEnd(Constants::Reset);
    engine::AtSessionEnd(Zelkin::AsyncTaskExtension::Reset);
    G::Boot();
}
