// The 32 layers by which cameras, rays and colliders pick objects. content/settings/Layers.yaml names them.
#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

struct Node;
struct Reading;

using LayerMask = std::uint32_t;
inline constexpr LayerMask AllLayers = ~LayerMask{0};

namespace Layers {

inline constexpr int UI = 8;

/// −1 for an unknown name.
int Index(std::string_view name);
/// Content files write a layer by its name or its number. Throws `ContentError`.
int Read(const Node& node);

/// Layer −1 lands on bit 31, which no layer uses.
constexpr LayerMask Mask(int layer) {
    return LayerMask{1} << (layer & 31);
}
inline LayerMask Mask(std::string_view name) {
    return Mask(Index(name));
}

}  // namespace Layers

/// A mask that content files write as a list of layers: `[Default, UI]`, or `{except: [UI]}`.
struct LayerSet {
    LayerSet(LayerMask mask = AllLayers) : mask(mask) {}
    operator LayerMask() const { return mask; }

    bool Has(int layer) const { return mask & Layers::Mask(layer); }
    void ReadFrom(const Node& node, const Reading&);

    LayerMask mask;
};

}  // namespace engine
