/*
 * Enciphers texts with AES or `Rijndael256`, writes the result as Base64, and computes MD5
 * digests. For AES, `Encrypt` settles the vector, runs the cipher and encodes; `DecryptBytes`
 * undoes these steps in reverse, and `Decrypt` and `DecryptIntact` differ only in how they treat
 * bytes that are not UTF-8. The vector and the web-safe flag must be the same on both sides, since
 * the text does not record which were used. Request texts take a separate path through `Encode`
 * and `Decode`, with their own key.
 */
#include "core/ciphers/ConvertUtil.h"

#include "core/BuildSettings.h"
#include "core/ciphers/Base64.h"
#include "core/ciphers/Rijndael256.h"
#include "core/text/Utf8.h"
#include "engine/base/Errors.h"
#include "engine/base/Json.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <istream>
#include <iterator>
#include <memory>

namespace Zelkin::ConvertUtil {
namespace {

constexpr size_t KeySize = 32;
constexpr size_t BlockSize = 16;

const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

void Require(int status) {
    if (status != 1) throw std::runtime_error("the cryptography library has failed");
}

/// None of its bytes is zero.
std::string FreshIV() {
    std::string iv;
    // Erasing zeros shortens the draw, so twice the need is drawn, and drawn again in the rare
    // case that fewer than 16 bytes are left.
    while (iv.size() < BlockSize) {
        unsigned char drawn[2 * BlockSize];
        Require(RAND_bytes(drawn, sizeof drawn));
        iv.append(std::begin(drawn), std::end(drawn));
        std::erase(iv, '\0');
    }
    return iv.substr(0, BlockSize);
}

std::array<unsigned char, 16> Digest(std::string_view bytes) {
    // Looking the algorithm up costs more than digesting a preference.
    static const EVP_MD* const md5 = EVP_MD_fetch(nullptr, "MD5", nullptr);
    std::array<unsigned char, 16> digest;
    Require(EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, md5, nullptr));
    return digest;
}

// "|" is in neither alphabet, so a text with its vector in front can be converted whole, before it
// is split.
std::string StandardForm(std::string_view text, bool isWebSafe) {
    return isWebSafe ? Base64::FromWebSafe(std::string(text)) : std::string(text);
}

std::string DecryptBytes(std::string_view data, std::string_view key, std::string_view iv, bool safeBase64) {
    if (data.empty()) return "";
    const std::string text = StandardForm(data, safeBase64);
    std::string_view cipherField = text;
    std::string usedIV(iv);
    // Without a vector from the caller, the first field is the vector: 16 bytes make 24
    // characters, so "|" normally stands at 24.
    if (iv.empty()) {
        size_t bar = cipherField.find('|');
        if (bar == text.npos) throw engine::FormatError("the enciphered text has no initialisation vector");
        usedIV = Base64::Decode(cipherField.substr(0, bar));
        cipherField.remove_prefix(bar + 1);
        // Only the second field is deciphered; anything after another "|" is ignored. Without one,
        // `find` gives `npos` and the field runs to the end.
        cipherField = cipherField.substr(0, cipherField.find('|'));
    }
    return CreateAES(key, usedIV).Decrypt(Base64::Decode(cipherField));
}

}  // namespace

const std::string& ZELKIN_AES_KEY() {
    return BuildSettings::Get().dataKey;
}

const std::string& ZELKIN_AES_IV() {
    return BuildSettings::Get().dataIV;
}

std::string EncryptData(std::string_view data, std::string_view iv, bool safeBase64) {
    return Encrypt(data, ZELKIN_AES_KEY(), iv, safeBase64);
}

std::string DecryptData(std::string_view data, std::string_view iv, bool safeBase64) {
    return Decrypt(data, ZELKIN_AES_KEY(), iv, safeBase64);
}

std::string DecryptIntact(std::string_view data) {
    std::string bytes = DecryptBytes(data, ZELKIN_AES_KEY(), {}, true);
    // A wrong key or altered bytes can still end in valid padding by chance. `Repaired` returns
    // well-formed text unchanged, so any difference shows damage that the padding check let
    // through.
    if (Utf8::Repaired(bytes) != bytes) throw engine::FormatError("the enciphered text is damaged");
    return bytes;
}

std::string Encrypt(std::string_view data, std::string_view key, std::string_view iv, bool safeBase64) {
    if (data.empty()) return "";
    std::string usedIV = iv.empty() ? FreshIV() : std::string(iv);
    // The vector is written only when it was drawn here. A caller who passes one gets the cipher
    // alone and must pass the same one to `Decrypt`.
    std::string text = iv.empty() ? Base64::Encode(usedIV) + '|' : "";
    Base64::Append(text, CreateAES(key, usedIV).Encrypt(data));
    if (!safeBase64) return text;
    return Base64::ToWebSafe(std::move(text));
}

std::string Decrypt(std::string_view data, std::string_view key, std::string_view iv, bool safeBase64) {
    return Utf8::Repaired(DecryptBytes(data, key, iv, safeBase64));
}

AES::AES(std::string_view key, std::string_view iv) : key_(key), iv_(iv) {
    if (key.size() != KeySize) throw std::invalid_argument("the key needs 32 bytes");
    // The vector may come out of the text being read, so a wrong length counts as damaged input,
    // whereas a wrong key length is the caller's mistake.
    if (iv.size() != BlockSize) throw engine::FormatError("the initialisation vector needs 16 bytes");
}

std::string AES::Run(std::string_view bytes, bool encrypt) const {
    static const EVP_CIPHER* const aes = EVP_CIPHER_fetch(nullptr, "AES-256-CBC", nullptr);
    // The smart pointer frees the context on the throwing paths too.
    std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    Require(EVP_CipherInit_ex2(context.get(), aes, Bytes(key_), Bytes(iv_), encrypt, nullptr));

    // Padding adds 1 to 16 bytes: 16 bytes become 32, and 20 also become 32. One block more than
    // the input is therefore always enough.
    std::string result(bytes.size() + BlockSize, '\0');
    auto* out = reinterpret_cast<unsigned char*>(result.data());
    int body = 0, tail = 0;
    Require(EVP_CipherUpdate(context.get(), out, &body, Bytes(bytes), static_cast<int>(bytes.size())));
    // When deciphering, this last step checks the padding and that the input was whole blocks, so
    // here a failure means bad data and not a failed library.
    if (EVP_CipherFinal_ex(context.get(), out + body, &tail) != 1) {
        throw engine::FormatError("the enciphered text is damaged or was written under another key");
    }
    result.resize(body + tail);
    return result;
}

std::string StringToBase64(std::string_view data, bool safeBase64) {
    return safeBase64 ? StringToWebSafeBase64(data) : Base64::Encode(data);
}

std::string Base64ToString(std::string_view data, bool safeBase64) {
    // Bytes that are not UTF-8 come back as U+FFFD, so this suits texts and not binary data.
    return Utf8::Repaired(Base64::Decode(StandardForm(data, safeBase64)));
}

std::string StringToWebSafeBase64(std::string_view data) {
    return Base64::ToWebSafe(Base64::Encode(data));
}

std::string Base64ToWebSafeBase64(std::string_view data) {
    return Base64::ToWebSafe(std::string(data));
}

std::string JsonToBase64(const engine::Dict& data) {
    return StringToWebSafeBase64(engine::ToJson(data));
}

std::string MD5(std::string_view text) {
    constexpr std::string_view digits = "0123456789abcdef";
    std::string hex;
    hex.reserve(32);
    // The high half comes first: 0xAB gives 10 and 11, hence "ab".
    for (unsigned char byte : Digest(text)) hex += {digits[byte / 16], digits[byte % 16]};
    return hex;
}

std::string MD5(std::istream& stream) {
    // This iterator reads raw characters and keeps white space, which the digest must include. The
    // whole rest of the stream is held in memory.
    return MD5(std::string(std::istreambuf_iterator<char>(stream), {}));
}

int MD5HashToInt(std::string_view input) {
    auto digest = Digest(input);
    // Bytes 01 02 00 00 give 1 + 2 * 256 = 513. A fourth byte of 0x80 or more makes the result
    // negative.
    return digest[0] | digest[1] << 8 | digest[2] << 16 | digest[3] << 24;
}

std::string CreateNick(std::string_view pid) {
    size_t length = Utf8::Length(pid);
    if (length < 4) return std::string("User#").append(pid);
    // Offsets are counted in characters, so no multi-byte character is split: "abcdefghij" becomes
    // "User#abcghij".
    return std::string("User#").append(pid, 0, Utf8::Offset(pid, 3)).append(pid, Utf8::Offset(pid, length - 4));
}

}  // namespace Zelkin::ConvertUtil

std::string ConvertUtil::Encode(std::string_view str) {
    // The cipher works in blocks of 32 bytes, so a text of 3 bytes becomes 32 and then 44
    // characters.
    return StringToWebSafeBase64(Rijndael256(BuildSettings::Get().encSalt).Encrypt(std::string(str)));
}

std::string ConvertUtil::Decode(std::string_view str) {
    std::string cipher = Base64::Decode(Base64::FromWebSafe(std::string(str)));
    return Utf8::Repaired(Rijndael256(BuildSettings::Get().encSalt).Decrypt(std::move(cipher)));
}
