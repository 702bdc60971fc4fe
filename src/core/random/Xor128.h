// Marsaglia's xorshift128.
#pragma once

#include "core/random/IRandomNumberGenerator.h"

namespace Zelkin {

class Xor128 final : public IRandomNumberGenerator {
public:
    explicit Xor128(std::uint32_t seed = 1) { Seed(seed); }

    void Seed(std::uint32_t seed) override;
    /// The order of the characters does not matter. The empty text stands for eight letters drawn by the engine.
    void Seed(std::string_view seed) override { Seed(Seed_(seed)); }
    float Next() override { return static_cast<float>(Step()) * 0x1p-32f; }
    /// Every value is 0 until the next seed.
    void Reset() { x = y = z = w = 0; }

    std::uint32_t x, y, z, w;

private:
    static std::uint32_t Seed_(std::string_view seed);
    std::uint32_t Step();
};

}  // namespace Zelkin
