// Rijndael with a block of 32 bytes, the cipher of request texts. AES fixed the block at 16, so no library has it.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

class Rijndael256 {
public:
    static constexpr size_t BlockSize = 32;

    /// Of 16, 24 or 32 bytes.
    explicit Rijndael256(std::string_view key);

    /// Each block by itself; zero bytes fill the last one.
    std::string Encrypt(std::string bytes) const;
    /// The filling stays. Throws `FormatError` unless the bytes are whole blocks.
    std::string Decrypt(std::string bytes) const;

private:
    using Block = std::array<std::uint8_t, BlockSize>;  // eight columns of four bytes
    static constexpr int Rounds = 14;

    void EncryptBlock(Block& block) const;
    void DecryptBlock(Block& block) const;
    void AddRoundKey(Block& block, int round) const;

    std::array<std::uint8_t, BlockSize*(Rounds + 1)> roundKeys_{};
};
