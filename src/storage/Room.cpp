#include "Rooms.h"
#include "engine/base/Session.h"
#include "storage/transfer/RequestManager.h"

void Rooms::Storage() {
    engine::RestoreAtSessionEnd(Zelkin::RequestManager::useRecordRTT, Zelkin::RequestManager::latencyList);
    engine::RestoreAtSessionEnd(RequestManager::useRecordRTT, RequestManager::latencyList);
}
