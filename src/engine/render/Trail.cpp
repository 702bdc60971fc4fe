/*
 * Keeps a short history of where an object has been and paints it as a ribbon turned towards the
 * camera. A late frame adds a mark if the object has moved and drops those that are too old;
 * painting joins neighbouring marks with quads.
 */
#include "engine/render/Trail.h"

#include "engine/object/Object.h"
#include "engine/render/Camera.h"
#include "engine/render/Stamps.h"

namespace engine {

void Trail::OnEnabled() {
    Painter::OnEnabled();
    Clear();
}

void Trail::OnLateFrame() {
    double now = Time::Now(clock);
    Vec3 here = object().position();
    if (marks_.empty() || marks_.back().position != here) marks_.push_back({here, now});
    while (!marks_.empty() && now - marks_.front().time >= seconds) marks_.pop_front();
}

void Trail::Paint(const Camera& camera, Canvas& canvas) {
    if (marks_.size() < 2) return;
    Vec3 sight = camera.object().forward();
    auto edges = [&](size_t index) {
        const Mark& mark = marks_[index];
        // Runs from the mark before to the mark after; at either end the mark itself stands in.
        Vec3 along = marks_[std::min(index + 1, marks_.size() - 1)].position - marks_[index - (index > 0)].position;
        // With `seconds` at 0.4, a mark 0.3 s old has 0.25 left: half the width, a quarter of the
        // alpha.
        float left = Clamp01(1 - float(Time::Now(clock) - mark.time) / seconds);
        Vec3 across = Normalized(glm::cross(along, sight)) * (width * std::sqrt(left) / 2);
        Color faded = color.WithAlpha(color.a * left);
        return std::array{FlatVertex{mark.position - across, {0.5f, 0}, faded},
                          FlatVertex{mark.position + across, {0.5f, 1}, faded}};
    };

    Brush brush{.texture = TextureOf(Stamp::soft), .additive = additive};
    auto behind = edges(0);
    for (size_t index = 1; index < marks_.size(); ++index) {
        auto ahead = edges(index);
        canvas.Add(brush, {behind[0], behind[1], ahead[1], ahead[0]});
        behind = ahead;
    }
}

}  // namespace engine
