// Matsumoto and Nishimura's MT19937.
#pragma once

#include "core/random/IRandomNumberGenerator.h"

#include <random>

namespace Zelkin {

class MersenneTwister final : public IRandomNumberGenerator {
public:
    explicit MersenneTwister(std::uint32_t seed = 1) : mt_(seed) {}

    using IRandomNumberGenerator::Seed;
    // Restarts the sequence just as a new generator with this seed would begin it.
    void Seed(std::uint32_t seed) override { mt_.seed(seed); }
    // Each call takes one 32-bit output; 0x80000000 gives 0.5.
    float Next() override { return static_cast<float>(mt_()) * 0x1p-32f; }

private:
    std::mt19937 mt_;
};

}  // namespace Zelkin
