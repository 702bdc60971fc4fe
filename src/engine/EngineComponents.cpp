#include "engine/EngineComponents.h"

#include "engine/object/Object.h"

namespace engine {

void RegisterEngineComponents() {
    // Physics

    // Animation

    // Sound

    // Drawing

    // Interface
}

}  // namespace engine
