// The 32 layers by which cameras, rays and colliders pick objects. content/settings/Layers.yaml names them.
#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

using LayerMask = std::uint32_t;
inline constexpr LayerMask AllLayers = ~LayerMask{0};

namespace Layers {

inline constexpr int UI = 5;

/// −1 for an unknown name.
int Index(std::string_view name);

/// Layer −1 lands on bit 31, which no layer uses.
constexpr LayerMask Mask(int layer) {
    return LayerMask{1} << (layer & 31);
}
inline LayerMask Mask(std::string_view name) {
    return Mask(Index(name));
}

}  // namespace Layers
}  // namespace engine
