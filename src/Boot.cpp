#include "Boot.h"

#include "constants/Constants.h"
#include "engine/base/Session.h"
#include "enginekit/AsyncTaskExtension.h"
#include "model/G.h"
#include "storage/transfer/RequestManager.h"

void ResetStaticsAtSessionEnd() {
    engine::AtSessionEnd(G::Reset);
    engine::AtSessionEnd(Constants::Reset);
    engine::AtSessionEnd(Zelkin::AsyncTaskExtension::Reset);
    engine::AtSessionEnd(Zelkin::RequestManager::Reset);
    engine::AtSessionEnd(RequestManager::Reset);
}

void Boot() {
    ResetStaticsAtSessionEnd();
    G::Boot();
}
