// Chance that can be seeded and that draws the same numbers on every machine.
#pragma once

#include "engine/math/Math.h"

#include <cstdint>

namespace engine {

class Random {
public:
    explicit Random(std::uint64_t seed = 0) : state_(seed) {}

    /// The session's generator. It starts from seed 0; the program seeds it from `--seed` or from the system.
    static Random& Global();

    std::uint64_t Bits();
    /// In [min, max); `min` when the range is empty.
    int Int(int min, int max);
    /// In [min, max], both ends included.
    float Float(float min = 0, float max = 1);
    Vec2 InsideUnitDisc();
    Vec3 OnUnitSphere();

private:
    std::uint64_t state_;
};

}  // namespace engine
