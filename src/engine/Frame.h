// The loop's two calls. `RunFrame` is the order in which everything happens.
#pragma once

namespace engine {

void RunFrame();

/// Destroys every object, stops every routine, saves what is unsaved and forgets all per-session state. The next call
/// into the engine begins a new session, with the back ends that need no device.
void EndSession();

}  // namespace engine
