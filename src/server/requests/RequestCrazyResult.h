// How the crazy mode reports a run, from `Game.result` and the stage in `G.LOBBY_CRA`. Both requests show the small
// loading overlay, and a refusal of either leads to the crazy lobby.
#pragma once

#include "model/CheckedPtr.h"
#include "server/GSApiImpl.h"

namespace RequestCrazyClear {

void RequestInfo();

/// The last reply; none while one is awaited.
inline CheckedPtr<Dict> response;

}  // namespace RequestCrazyClear

namespace CrazyFailInfoRequest {

/// `onSuccess` hides the overlay.
void Request(GSApiImpl::OnSuccess onSuccess);

}  // namespace CrazyFailInfoRequest
