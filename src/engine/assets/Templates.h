// Templates by path: "Game/Car" is content/templates/Game/Car.yaml. content/README.md describes the format.
// One path always gives the same object. A mistake is logged with file and line, and the rest of the template stands.
#pragma once

#include "engine/object/Object.h"

#include <string>

namespace engine::Templates {

/// From its file or from the rule of its family. None when there is neither.
Ref<Object> Find(const std::string& path);

/// Like `Find`, but in place of a template that nobody has made there is a plain model to see, and a line in the log.
Ref<Object> Load(const std::string& path);

/// From a text that is not in the package. Each call makes a new one.
Ref<Object> Make(const std::string& name, const Node& source);

}  // namespace engine::Templates
