// The small white pictures of particles, trails and shadows, made in code.
#pragma once

#include "engine/base/Enum.h"

namespace engine {

class Texture;

NAMED_ENUM(Stamp, soft, round, star, square);

/// Lives as long as the session.
const Texture* TextureOf(Stamp stamp);

}  // namespace engine
