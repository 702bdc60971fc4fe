/*
 * Keeps a light on the roster from being enabled until disabled.
 */
#include "engine/render/Light.h"

#include "engine/object/Roster.h"

namespace engine {

void Light::OnEnabled() {
    Roster<Light>::Join(*this);
}

void Light::OnDisabled() {
    Roster<Light>::Leave(*this);
}

}  // namespace engine
