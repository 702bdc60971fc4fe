// A generator of chance that belongs to its caller and repeats its sequence for a seed. `PRNG` draws ranges, choices
// and distributions from any of them. Made without a seed, each has the seed 1.
#pragma once

#include <cstdint>
#include <string_view>

namespace Zelkin {

class IRandomNumberGenerator {
public:
    virtual ~IRandomNumberGenerator() = default;

    virtual void Seed(std::uint32_t seed) = 0;
    /// With the first four bytes of the text's SHA-1 digest, lowest first.
    virtual void Seed(std::string_view seed);
    /// In [0, 1]: the largest outputs round up to exactly 1.
    virtual float Next() = 0;
};

}  // namespace Zelkin
