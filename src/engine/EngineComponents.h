// The list of the engine's components that templates may name.
#pragma once

namespace engine {

void RegisterEngineComponents();

}  // namespace engine
