// A line of even width through points in the world, turned towards the camera.
#pragma once

#include "engine/render/Painter.h"

namespace engine {

class Line : public Painter {
public:
    void Paint(const Camera& camera, Canvas& canvas) override;
    int paintOrder() const override { return sortingOrder; }

    static void Describe(auto& d) {
        Painter::Describe(d);
        d.Field("positions", &Line::positions);
        d.Field("width", &Line::width);
        d.Field("color", &Line::color);
        d.Field("sortingOrder", &Line::sortingOrder);
    }

    std::vector<Vec3> positions;
    float width = 0.05f;  // world units
    Color color;
    int sortingOrder = 0;
};

}  // namespace engine
