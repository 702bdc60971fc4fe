// The transport that reaches the real network, through libcurl and without ever blocking a frame on the system's clock.
// A virtual clock would race through every time-out before a server could answer: while a line is open, it is held to
// the pace of the wall.
#pragma once

#include "engine/platform/WebTransport.h"

namespace engine {

/// Costs nothing until the first request.
std::unique_ptr<WebTransport> MakeCurlTransport();

}  // namespace engine
