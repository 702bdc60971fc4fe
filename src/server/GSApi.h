// Where the client finds its game server: `GSApi::impl().BuyKey(rp, onSuccess, onError)`.
#pragma once

#include "server/GSApiImpl.h"

#include <memory>

class GSApiLocal;

namespace GSApi {

GSApiImpl& impl();
/// Requests go to that one for the rest of the session; none is the one on the device again.
void Use(std::unique_ptr<GSApiImpl> server);
/// The server on the device, for the few plain calls that are not requests.
GSApiLocal& local();

}  // namespace GSApi
