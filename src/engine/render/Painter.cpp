/*
 * Keeps a painter on the roster from being enabled until disabled.
 */
#include "engine/render/Painter.h"

#include "engine/object/Roster.h"

namespace engine {

void Painter::OnEnabled() {
    Roster<Painter>::Join(*this);
}

void Painter::OnDisabled() {
    Roster<Painter>::Leave(*this);
}

}  // namespace engine
