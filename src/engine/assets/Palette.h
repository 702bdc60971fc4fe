// The colours that have names (content/settings/Colors.yaml).
#pragma once

#include "engine/math/Color.h"

#include <optional>
#include <string_view>

namespace engine::Palette {

/// A name ("night"), a name with its alpha ("night 60%"), or digits ("1B1F4A", "1B1F4A99").
std::optional<Color> Find(std::string_view text);
/// For the names that code knows. An unknown one is logged, and is white.
Color Get(std::string_view text);

}  // namespace engine::Palette
