// What a widget draws with. It takes quads in the widget's own space and sees to all that the tree around the widget
// adds: its place, fading, the grey of a disabled button, the clip region.
#pragma once

#include "engine/render/Canvas.h"

#include <vector>

namespace engine {

struct Pen {
    /// Keeps the side of the line through `point` that `normal` points to.
    struct Cut {
        Vec2 point;
        Vec2 normal;
    };

    void Draw(Brush brush, const Quad& quad) const;
    void Draw(Brush brush, Rect rect, Rect uv, Color bottom, Color top) const;
    void Draw(Brush brush, Rect rect, Rect uv, Color color) const { Draw(brush, rect, uv, color, color); }

    Canvas& canvas;
    Mat4 toWorld;
    float alpha = 1;
    bool isGrey = false;
    std::optional<Rect> clip;  // in the world
    std::vector<Cut> cuts;
};

}  // namespace engine
