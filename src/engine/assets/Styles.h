// Named sets of a component's fields (content/settings/Styles.yaml): `Label: {style: title, color: gold}`.
#pragma once

#include "engine/assets/Node.h"

#include <string>

namespace engine {

/// Puts the fields of the style that `fields` names beneath those written there. Does nothing for a class that has no
/// styles. Throws `ContentError`.
void ApplyStyle(const std::string& className, Node& fields);

}  // namespace engine
