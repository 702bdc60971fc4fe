#include "engine/EngineComponents.h"

#include "engine/object/Object.h"
#include "engine/physics/CharacterController.h"
#include "engine/render/Camera.h"

namespace engine {

void RegisterEngineComponents() {
    RegisterComponents<BoxCollider, SphereCollider, CharacterController>();

    // Animation

    // Sound

    // Drawing
    RegisterComponents<Camera>();

    // Interface
}

}  // namespace engine
