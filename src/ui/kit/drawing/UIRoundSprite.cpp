/*
 * Draws a simply stretched sprite as a fan of upright quads whose corners follow a quarter circle,
 * and hands any other sprite to the base class.
 */
#include "ui/kit/drawing/UIRoundSprite.h"

#include "engine/render/Texture.h"
#include "engine/ui/Pen.h"

namespace Zelkin {

// Upright strips from each end inwards, and one quad between them.
void UIRoundSprite::Draw(const engine::Pen& pen) const {
    // A rect of 100 by 40 with `round_` at 30 gets a radius of 20, half its height, and so 10
    // strips at each end.
    const engine::Rect rect = localRect();
    const float radius = std::min({round_, rect.width / 2, rect.height / 2});
    const engine::SpriteArt::Layer* layer = simpleLayer();
    if (!layer || radius <= 0) return Sprite::Draw(pen);

    const engine::Brush brush{layer->picture.empty() ? nullptr : engine::Texture::Load(layer->picture).get()};
    const Color ink = layer->color * color.WithAlpha(1);
    const float uvRadius = radius / rect.width;  // serves for the height too
    /// `inset` is from that corner, in radii.
    const auto vertex = [&](Vec2 corner, Vec2 inset) {
        // The factor is 1 for a corner at 0 and -1 for one at 1, so a positive inset leads into
        // the rect from all four corners.
        const Vec2 inwards = (1.f - 2.f * corner) * inset;
        return engine::FlatVertex{
            {rect.min() + rect.size() * corner + inwards * radius, 0}, corner + inwards * uvRadius, ink};
    };
    const auto drawStrip = [&](float sideA, Vec2 a, float sideB, Vec2 b) {
        pen.Draw(brush, {vertex({sideA, 0}, a), vertex({sideA, 1}, a), vertex({sideB, 1}, b), vertex({sideB, 0}, b)});
    };

    const int strips = std::min(20, static_cast<int>(std::ceil(radius / 2)));
    // Runs from (0, 1), on the side edge, to (1, 0), on the top or bottom edge. The last point is
    // given outright, free of the rounding in cos and sin.
    const auto onArc = [&](int point) {
        const float angle = glm::half_pi<float>() * point / strips;
        return point < strips ? Vec2(1 - std::cos(angle), 1 - std::sin(angle)) : Vec2(1, 0);
    };
    for (int i = 0; i < strips; ++i) drawStrip(0, onArc(i), 0, onArc(i + 1));
    drawStrip(0, onArc(strips), 1, onArc(strips));
    for (int i = 0; i < strips; ++i) drawStrip(1, onArc(i), 1, onArc(i + 1));
}

const engine::SpriteArt::Layer* UIRoundSprite::simpleLayer() const {
    if (!art() || art()->layers.size() != 1 || fillAmount < 1) return nullptr;
    const engine::SpriteArt::Layer& layer = art()->layers.front();
    // Compared with a layer that has only this colour and picture, so any other field off its
    // default rules it out.
    return layer == engine::SpriteArt::Layer{.color = layer.color, .picture = layer.picture} ? &layer : nullptr;
}

}  // namespace Zelkin
