// Where the client finds its game server: `GSApi::impl().BuyKey(rp, onSuccess, onError)`.
#pragma once

#include "server/GSApiImpl.h"

class GSApiLocal;

namespace GSApi {

GSApiImpl& impl();
/// The same server, for the few plain calls that are not requests.
GSApiLocal& local();

}  // namespace GSApi
