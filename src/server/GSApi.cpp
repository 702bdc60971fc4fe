/*
 * Picks the server for requests: the one given to `Use`, or else the one on the device.
 */
#include "server/GSApi.h"

#include "engine/base/Session.h"
#include "server/GSApiLocal.h"

GSApiImpl& GSApi::impl() {
    const auto& other = engine::PerSession<std::unique_ptr<GSApiImpl>>();
    return other ? *other : local();
}

// Destroys the server set before, so references from `impl` must not outlive this.
void GSApi::Use(std::unique_ptr<GSApiImpl> server) {
    engine::PerSession<std::unique_ptr<GSApiImpl>>() = std::move(server);
}

GSApiLocal& GSApi::local() {
    return engine::PerSession<GSApiLocal>();
}
