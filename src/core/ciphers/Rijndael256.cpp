/*
 * Builds the cipher's tables at compile time, expands the key once in the constructor, and then
 * changes each block of 32 bytes in place. `EncryptBlock` and `DecryptBlock` run the same rounds
 * in opposite order over the same round keys, so a change to one step needs its mirror image in
 * the other.
 */
#include "core/ciphers/Rijndael256.h"

#include "engine/base/Errors.h"

#include <algorithm>
#include <bit>
#include <cstring>

namespace {

using Byte = std::uint8_t;
using Box = std::array<Byte, 256>;

/// Times two in the cipher's field.
constexpr Byte Double(Byte x) {
    // A top bit that is shifted out is folded back as 0x1B: 0x80 becomes 0x1B.
    return static_cast<Byte>(x << 1 ^ (x >> 7) * 0x1B);
}

/// A byte's inverse in the field, then the affine map. The powers of 3 run through the whole field.
constexpr Box Substitution = [] {
    Box powers{1};
    for (int i = 1; i < 256; ++i) powers[i] = powers[i - 1] ^ Double(powers[i - 1]);
    // Zero has no inverse, so its entry is set by hand and the loop covers the other 255 values.
    // As the 255th power of 3 is 1, power 255 - i is the inverse of power i. For 1 the inverse is
    // 1, which gives 0x1F ^ 0x63 = 0x7C.
    Box box{0x63};
    for (int i = 0; i < 255; ++i) {
        Byte x = powers[255 - i];
        box[powers[i]] = x ^ std::rotl(x, 1) ^ std::rotl(x, 2) ^ std::rotl(x, 3) ^ std::rotl(x, 4) ^ 0x63;
    }
    return box;
}();

constexpr Box InverseSubstitution = [] {
    Box box{};
    for (int i = 0; i < 256; ++i) box[Substitution[i]] = static_cast<Byte>(i);
    return box;
}();

/// Where the byte of a position comes from when the rows are shifted.
constexpr size_t ShiftedFrom(size_t at) {
    // Rows 0 to 3 move by these numbers of columns. Position 2 lies in row 2 and takes its byte
    // from 2 + 4 * 3 = 14.
    constexpr size_t columns[] = {0, 1, 3, 4};
    return (at + 4 * columns[at % 4]) % Rijndael256::BlockSize;
}

void MixColumn(Byte* column) {
    // Every new byte depends on the old neighbours, so the column is copied before it is
    // overwritten.
    const Byte old[] = {column[0], column[1], column[2], column[3]};
    Byte all = old[0] ^ old[1] ^ old[2] ^ old[3];
    for (int row = 0; row < 4; ++row) column[row] ^= all ^ Double(old[row] ^ old[(row + 1) % 4]);
}

/// The inverse mix is this small step followed by the mix itself.
void UnmixColumn(Byte* column) {
    for (int row = 0; row < 2; ++row) {
        Byte step = Double(Double(column[row] ^ column[row + 2]));
        column[row] ^= step;
        column[row + 2] ^= step;
    }
    MixColumn(column);
}

std::string EachBlock(std::string bytes, auto change) {
    std::array<Byte, Rijndael256::BlockSize> block;
    // The size must be a multiple of 32, or the last copy would run past the end; both callers see
    // to that.
    for (size_t at = 0; at < bytes.size(); at += block.size()) {
        std::memcpy(block.data(), &bytes[at], block.size());
        change(block);
        std::memcpy(&bytes[at], block.data(), block.size());
    }
    return bytes;
}

}  // namespace

Rijndael256::Rijndael256(std::string_view key) {
    size_t size = key.size();
    if (size != 16 && size != 24 && size != 32) throw std::invalid_argument("the key needs 16, 24 or 32 bytes");
    std::ranges::copy(key, roundKeys_.begin());

    Byte roundConstant = 1;
    for (size_t at = size; at < roundKeys_.size(); at += 4) {
        std::array<Byte, 4> word;
        std::copy_n(&roundKeys_[at - 4], 4, word.begin());
        // The first word of each key length is substituted, rotated and given a constant; a
        // 32-byte key has one more substitution halfway.
        if (at % size == 0 || (size == 32 && at % size == 16)) {
            for (Byte& byte : word) byte = Substitution[byte];
        }
        if (at % size == 0) {
            word = {static_cast<Byte>(word[1] ^ roundConstant), word[2], word[3], word[0]};
            roundConstant = Double(roundConstant);
        }
        for (size_t i = 0; i < 4; ++i) roundKeys_[at + i] = roundKeys_[at + i - size] ^ word[i];
    }
}

std::string Rijndael256::Encrypt(std::string bytes) const {
    // 33 bytes grow to 64, while 32 stay 32 and an empty text stays empty.
    bytes.resize((bytes.size() + BlockSize - 1) / BlockSize * BlockSize);
    return EachBlock(std::move(bytes), [this](Block& block) { EncryptBlock(block); });
}

std::string Rijndael256::Decrypt(std::string bytes) const {
    if (bytes.size() % BlockSize != 0) throw engine::FormatError("the enciphered text is cut off");
    return EachBlock(std::move(bytes), [this](Block& block) { DecryptBlock(block); });
}

void Rijndael256::EncryptBlock(Block& block) const {
    AddRoundKey(block, 0);
    for (int round = 1; round <= Rounds; ++round) {
        const Block old = block;
        for (size_t at = 0; at < BlockSize; ++at) block[at] = Substitution[old[ShiftedFrom(at)]];
        // The last round does not mix, and `DecryptBlock` skips the same round.
        for (size_t at = 0; round < Rounds && at < BlockSize; at += 4) MixColumn(&block[at]);
        AddRoundKey(block, round);
    }
}

void Rijndael256::DecryptBlock(Block& block) const {
    for (int round = Rounds; round >= 1; --round) {
        AddRoundKey(block, round);
        for (size_t at = 0; round < Rounds && at < BlockSize; at += 4) UnmixColumn(&block[at]);
        const Block old = block;
        // Writes to the place that `EncryptBlock` read from, which undoes the shift.
        for (size_t at = 0; at < BlockSize; ++at) block[ShiftedFrom(at)] = InverseSubstitution[old[at]];
    }
    AddRoundKey(block, 0);
}

void Rijndael256::AddRoundKey(Block& block, int round) const {
    // XOR undoes itself, so both directions share this. Round 14 ends at byte 479, the last of the
    // array.
    for (size_t at = 0; at < BlockSize; ++at) block[at] ^= roundKeys_[round * BlockSize + at];
}
