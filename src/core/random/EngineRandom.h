// A door to the engine's one global generator. Making or seeding it restarts the sequence for all who draw from that.
#pragma once

#include "core/random/IRandomNumberGenerator.h"
#include "engine/math/Random.h"

namespace Zelkin {

class EngineRandom final : public IRandomNumberGenerator {
public:
    explicit EngineRandom(std::uint32_t seed = 1) { Seed(seed); }

    using IRandomNumberGenerator::Seed;
    void Seed(std::uint32_t seed) override { engine::Random::Global() = engine::Random(seed); }
    float Next() override { return engine::Random::Global().Float(); }
};

}  // namespace Zelkin
