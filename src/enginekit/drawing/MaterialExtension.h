// Changes a material's main colour, or a part of it.
#pragma once

#include "Common.h"
#include "engine/render/Material.h"

namespace Zelkin::MaterialExtension {

inline void SetColor(engine::Material& m, Color color) {
    m.color = color;
}
inline void SetAlpha(engine::Material& m, float alpha) {
    m.color.a = alpha;
}
/// A grey; alpha stays.
inline void SetBrightness(engine::Material& m, float rate) {
    m.color = {rate, rate, rate, m.color.a};
}

/// A copy named "<name>_Clone" that uses another shader. Throws `std::out_of_range` for one that does not exist.
std::shared_ptr<engine::Material> CloneWithShader(const engine::Material& m, const std::string& shaderName);

}  // namespace Zelkin::MaterialExtension
