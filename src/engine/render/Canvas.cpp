/*
 * Turns rectangles into world-space quads and groups neighbours with equal brushes into batches.
 */
#include "engine/render/Canvas.h"

namespace engine {

Quad MakeQuad(const Mat4& toWorld, Rect rect, Color color, Rect uv) {
    auto corner = [&](Vec2 share) {
        return FlatVertex{toWorld * Vec4(rect.min() + rect.size() * share, 0, 1), uv.min() + uv.size() * share, color};
    };
    return {corner({0, 0}), corner({0, 1}), corner({1, 1}), corner({1, 0})};
}

void Canvas::Add(const Brush& brush, const Quad& quad) {
    // Only the last batch is compared: joining an earlier one would change the blending order.
    if (batches.empty() || batches.back().brush != brush) batches.push_back({brush, quads.size(), 0});
    ++batches.back().count;
    quads.push_back(quad);
}

}  // namespace engine
