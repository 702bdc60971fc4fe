/*
 * Turns quads in a widget's own space into quads on the canvas. The cuts come first, while the
 * corners are still in that space; then each corner is moved to the world, faded and, if asked,
 * greyed.
 */
#include "engine/ui/Pen.h"

namespace engine {
namespace {

using Polygon = std::vector<FlatVertex>;

Color Greyed(Color color) {
    // Lifts the brightness into 0.3..1, so black turns into a dark grey and white stays bright.
    const float grey = 0.3f + 0.7f * (0.3f * color.r + 0.59f * color.g + 0.11f * color.b);
    return {grey * 0.96f, grey * 0.98f, grey, color.a};
}

Polygon AfterCut(const Polygon& polygon, const Pen::Cut& cut) {
    const auto side = [&](const FlatVertex& vertex) { return glm::dot(Vec2(vertex.position) - cut.point, cut.normal); };
    Polygon kept;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const FlatVertex &a = polygon[i], &b = polygon[(i + 1) % polygon.size()];
        if (side(a) >= 0) kept.push_back(a);
        if ((side(a) >= 0) == (side(b) >= 0)) continue;
        // The sides differ in sign here, so the divisor is not zero. With a at 3 and b at -1, t is
        // 0.75.
        const float t = side(a) / (side(a) - side(b));
        kept.push_back({Lerp(a.position, b.position, t), Lerp(a.uv, b.uv, t), Lerp(a.color, b.color, t)});
    }
    return kept;
}

}  // namespace

void Pen::Draw(Brush brush, const Quad& whole) const {
    brush.clip = clip;
    const auto add = [&](Quad quad) {
        for (FlatVertex& vertex : quad) {
            vertex.position = toWorld * Vec4(vertex.position, 1);
            vertex.color.a *= alpha;
            if (isGrey) vertex.color = Greyed(vertex.color);
        }
        canvas.Add(brush, quad);
    };

    if (cuts.empty()) return add(whole);

    Polygon rest(whole.begin(), whole.end());
    for (const Cut& cut : cuts) rest = AfterCut(rest, cut);
    // Fans out from the first corner, two triangles a quad. Five corners give 0 1 2 3 and 0 3 4 4,
    // the last corner doubled; fewer than three give nothing.
    for (size_t i = 1; i + 1 < rest.size(); i += 2) {
        add({rest[0], rest[i], rest[i + 1], rest[std::min(i + 2, rest.size() - 1)]});
    }
}

void Pen::Draw(Brush brush, Rect rect, Rect uv, Color bottom, Color top) const {
    if (rect.width <= 0 || rect.height <= 0) return;
    Quad quad = MakeQuad(Mat4(1), rect, bottom, uv);
    quad[1].color = quad[2].color = top;
    Draw(brush, quad);
}

}  // namespace engine
