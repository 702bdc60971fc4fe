// A texture at another size, and a model in grey for good.
#pragma once

#include "Common.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"

namespace Zelkin::TextureUtil {

/// Each pixel is the bilinear sample at its own lower left corner.
std::shared_ptr<engine::Texture> ScaleTexture(const engine::Texture& source, int targetWidth, int targetHeight);

/// Gives all active renderers a grey copy of the first one's material, and returns it; none without renderers.
std::shared_ptr<engine::Material> ChangeColorIntoGray(Object& target);

}  // namespace Zelkin::TextureUtil
