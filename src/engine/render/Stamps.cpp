/*
 * Draws a stamp into a picture when it is first asked for and hands out the same one for the rest
 * of the session. The colour is white throughout; Coverage gives each pixel's alpha, for most
 * shapes from the distance to their edge.
 */
#include "engine/render/Stamps.h"

#include "engine/base/Session.h"
#include "engine/render/Texture.h"

#include <map>

namespace engine {
namespace {

constexpr int Size = 64;

// From the outline of a plump five-pointed star; negative inside.
float DistanceToStar(Vec2 point) {
    constexpr float wedge = glm::two_pi<float>() / 5;
    // Folds the five points onto half of one, 0 to 36° from the y axis, so that a single edge is
    // enough to measure.
    float angle = std::abs(Repeat(std::atan2(point.x, point.y) + wedge / 2, wedge) - wedge / 2);
    Vec2 tip(0, 0.8f), edge = Vec2(std::sin(wedge / 2), std::cos(wedge / 2)) * 0.4f - tip;
    Vec2 fromTip = Vec2(std::sin(angle), std::cos(angle)) * glm::length(point) - tip;
    float distance = glm::length(fromTip - edge * Clamp01(glm::dot(fromTip, edge) / glm::dot(edge, edge)));
    // Taking off 0.14 swells the star and rounds its tips, which then reach 0.8 + 0.14 = 0.94, as
    // far as the round stamp.
    return std::copysign(distance, edge.x * fromTip.y - edge.y * fromTip.x) - 0.14f;
}

// The point runs from −1 to 1.
float Coverage(Stamp stamp, Vec2 point) {
    auto inside = [](float distance) { return Clamp01(0.5f - distance * Size / 2); };
    switch (stamp) {
        case Stamp::soft: return 1 - glm::smoothstep(0.3f, 0.98f, glm::length(point));
        case Stamp::round: return inside(glm::length(point) - 0.94f);
        case Stamp::star: return inside(DistanceToStar(point));
        default: return inside(glm::length(glm::max(glm::abs(point) - 0.7f, 0.f)) - 0.24f);
    }
}

struct Stamps : std::map<Stamp, Texture> {};

}  // namespace

const Texture* TextureOf(Stamp stamp) {
    auto [entry, isNew] = PerSession<Stamps>().try_emplace(stamp);
    if (isNew) {
        Image& image = entry->second.Edit() = Image(Size, Size);
        for (int y = 0; y < Size; ++y) {
            for (int x = 0; x < Size; ++x) {
                image.Set(x, y, White.WithAlpha(Coverage(stamp, (Vec2(x, y) + 0.5f) * (2.f / Size) - 1.f)));
            }
        }
    }
    return &entry->second;
}

}  // namespace engine
