#include "server/GSApi.h"

#include "engine/base/Session.h"
#include "server/GSApiLocal.h"

GSApiImpl& GSApi::impl() {
    return local();
}

GSApiLocal& GSApi::local() {
    return engine::PerSession<GSApiLocal>();
}
