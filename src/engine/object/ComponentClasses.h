// For tools that look at all the behaviour there is.
#pragma once

#include "engine/object/ComponentClass.h"

#include <vector>

namespace engine {

/// By name. The engine's own are among them once a template has been read.
std::vector<const ComponentClass*> RegisteredComponentClasses();

}  // namespace engine
