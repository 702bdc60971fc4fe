// Lets templates name the interface's components.
#pragma once

namespace engine {

void RegisterUiComponents();

}  // namespace engine
