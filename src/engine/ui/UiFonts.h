// Labels name their font by its role, so that a change of language can give them all another one.
#pragma once

#include "engine/base/Enum.h"

#include <memory>

namespace engine {

class Font;

NAMED_ENUM(FontRole, normal, header, number);

namespace UiFonts {

/// At first the font "Normal", and "Header" for the other two roles.
const std::shared_ptr<Font>& Get(FontRole role);
/// None brings the first one back.
void Set(FontRole role, std::shared_ptr<Font> font);

}  // namespace UiFonts
}  // namespace engine
