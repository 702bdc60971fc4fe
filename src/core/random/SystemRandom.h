// A generator of its own, of the kind that `MathUtil` shares among its callers.
#pragma once

#include "core/random/IRandomNumberGenerator.h"
#include "engine/math/Random.h"

#include <climits>

namespace Zelkin {

class SystemRandom final : public IRandomNumberGenerator {
public:
    explicit SystemRandom(std::uint32_t seed = 1) : rng_(seed) {}
    explicit SystemRandom(std::string_view seed) { Seed(seed); }

    using IRandomNumberGenerator::Seed;
    void Seed(std::uint32_t seed) override { rng_ = engine::Random(seed); }
    float Next() override { return static_cast<float>(rng_.Int(0, INT_MAX)) * 0x1p-31f; }

private:
    engine::Random rng_;
};

}  // namespace Zelkin
