#include "core/random/Xor128.h"

#include "engine/base/Utf8.h"
#include "engine/math/Random.h"

namespace Zelkin {

void Xor128::Seed(std::uint32_t seed) {
    Reset();
    x = seed;
    for (int i = 0; i < 64; ++i) Step();  // spreads the seed over all four words
}

/// The exclusive or of the text's UTF-16 code units.
std::uint32_t Xor128::Seed_(std::string_view seed) {
    std::u32string characters = engine::DecodeUtf8(seed);
    if (characters.empty()) {
        for (int i = 0; i < 8; ++i) characters += static_cast<char32_t>(engine::Random::Global().Int('A', 'Z' + 1));
    }
    std::uint32_t hash = 0;
    for (const std::uint32_t character : characters) {
        const std::uint32_t beyond = character - 0x10000;  // what a surrogate pair holds
        hash ^= character < 0x10000 ? character : (0xD800 | beyond >> 10) ^ (0xDC00 | (beyond & 0x3FF));
    }
    return hash;
}

std::uint32_t Xor128::Step() {
    const std::uint32_t t = x ^ (x << 11);
    x = y;
    y = z;
    z = w;
    return w ^= (w >> 19) ^ t ^ (t >> 8);
}

}  // namespace Zelkin
