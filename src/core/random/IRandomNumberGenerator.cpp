/*
 * Hashes a text and passes part of the digest to the generator's own numeric `Seed`.
 */
#include "core/random/IRandomNumberGenerator.h"

#include <openssl/sha.h>

#include <stdexcept>

namespace Zelkin {

void IRandomNumberGenerator::Seed(std::string_view seed) {
    unsigned char digest[SHA_DIGEST_LENGTH];
    if (!SHA1(reinterpret_cast<const unsigned char*>(seed.data()), seed.size(), digest)) {
        throw std::runtime_error("the cryptography library has failed");
    }
    // The last byte is widened to unsigned first, as from 0x80 on it would reach an int's sign
    // bit.
    Seed(digest[0] | digest[1] << 8 | digest[2] << 16 | std::uint32_t{digest[3]} << 24);
}

}  // namespace Zelkin
