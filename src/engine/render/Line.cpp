/*
 * Paints each stretch between neighbouring points as a quad of its own, so fewer than two points
 * paint nothing.
 */
#include "engine/render/Line.h"

#include "engine/object/Object.h"
#include "engine/render/Camera.h"

namespace engine {

void Line::Paint(const Camera& camera, Canvas& canvas) {
    const Vec3 sight = camera.object().forward();
    const auto corner = [&](Vec3 position) { return FlatVertex{position, {}, color}; };
    for (size_t i = 1; i < positions.size(); ++i) {
        const Vec3 from = positions[i - 1], to = positions[i];
        // Square to both stretch and sight; a width of 0.05 reaches 0.025 to either side.
        const Vec3 across = Normalized(glm::cross(to - from, sight)) * (width / 2);
        canvas.Add({}, {corner(from - across), corner(from + across), corner(to + across), corner(to - across)});
    }
}

}  // namespace engine
