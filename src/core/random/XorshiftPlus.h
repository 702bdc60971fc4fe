// Vigna's xorshift128+, with the shifts 23, 17 and 26.
#pragma once

#include "core/random/IRandomNumberGenerator.h"

namespace Zelkin {

class XorshiftPlus final : public IRandomNumberGenerator {
public:
    explicit XorshiftPlus(std::uint32_t seed = 1) { Seed(seed); }

    using IRandomNumberGenerator::Seed;
    /// Multiplies the state that it has, so only a new generator repeats a sequence. 0 counts as 1.
    void Seed(std::uint32_t seed) override {
        if (seed == 0) return;
        A *= seed;
        B *= seed;
    }

    float Next() override {
        const std::uint64_t x = A ^ (A << 23), y = B;
        A = y;
        B = x ^ y ^ (x >> 17) ^ (y >> 26);
        return static_cast<float>(B + y) * 0x1p-64f;
    }

    std::uint64_t A = 181353, B = 7;
};

}  // namespace Zelkin
