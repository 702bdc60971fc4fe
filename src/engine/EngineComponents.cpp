#include "engine/EngineComponents.h"

#include "engine/object/Object.h"
#include "engine/render/Camera.h"

namespace engine {

void RegisterEngineComponents() {
    // Physics

    // Animation

    // Sound

    // Drawing
    RegisterComponents<Camera>();

    // Interface
}

}  // namespace engine
