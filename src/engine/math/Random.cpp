/*
 * Numbers that follow from the seed alone: each draw goes through Bits and moves state_ on, so the
 * order of calls decides who gets what.
 */
#include "engine/math/Random.h"

#include "engine/base/Session.h"

#include <cmath>

namespace engine {

Random& Random::Global() {
    return PerSession<Random>();
}

// SplitMix64: eight bytes of state, so every particle system can have a generator of its own.
std::uint64_t Random::Bits() {
    std::uint64_t bits = state_ += 0x9E3779B97F4A7C15;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    return bits ^ bits >> 31;
}

int Random::Int(int min, int max) {
    // An empty range returns before Bits and so uses up no draw.
    if (max <= min) return min;
    auto span = static_cast<std::uint64_t>(std::int64_t{max} - min);
    return static_cast<int>(min + static_cast<std::int64_t>(Bits() % span));
}

float Random::Float(float min, float max) {
    // 24 bits fit a float exactly, and 0xFFFFFF over itself is 1, so max can come up too.
    return Lerp(min, max, static_cast<float>(Bits() >> 40) / 0xFFFFFF);
}

Vec2 Random::InsideUnitDisc() {
    for (;;) {
        Vec2 point{Float(-1, 1), Float(-1, 1)};
        if (glm::dot(point, point) <= 1) return point;
    }
}

Vec3 Random::OnUnitSphere() {
    Vec2 point = InsideUnitDisc();
    float square = glm::dot(point, point);
    // The disc point (0.6, 0) has square 0.36 and gives (0.96, 0, 0.28), of length 1.
    return {point * (2 * std::sqrt(1 - square)), 1 - 2 * square};
}

}  // namespace engine
