// Ciphers, Base64 and digests: the forms in which saved games, preferences and requests are written.
// Keys and vectors are bytes held in texts. Damaged input throws `FormatError`.
#pragma once

#include "engine/base/Value.h"

#include <iosfwd>
#include <string>
#include <string_view>

namespace Zelkin::ConvertUtil {

const std::string& ZELKIN_AES_KEY();
const std::string& ZELKIN_AES_IV();

/// `Encrypt` and `Decrypt` with the build's data key.
std::string EncryptData(std::string_view data, std::string_view iv = {}, bool safeBase64 = true);
std::string DecryptData(std::string_view data, std::string_view iv = {}, bool safeBase64 = true);
/// For what only `EncryptData` has written. Bytes that are no UTF-8 are damage there; the others show them as U+FFFD.
std::string DecryptIntact(std::string_view data);

/// Base64 of the cipher bytes. Without an `iv` a fresh one is drawn and written in front: "<iv>|<cipher>".
/// The empty text stays empty.
std::string Encrypt(std::string_view data, std::string_view key, std::string_view iv = {}, bool safeBase64 = true);
std::string Decrypt(std::string_view data, std::string_view key, std::string_view iv = {}, bool safeBase64 = true);

/// AES-256 in CBC mode with PKCS7 padding, from bytes to bytes.
class AES {
public:
    AES(std::string_view key, std::string_view iv);

    std::string Encrypt(std::string_view bytes) const { return Run(bytes, true); }
    std::string Decrypt(std::string_view bytes) const { return Run(bytes, false); }

private:
    std::string Run(std::string_view bytes, bool encrypt) const;

    std::string key_, iv_;
};

inline AES CreateAES(std::string_view key, std::string_view iv) {
    return {key, iv};
}

std::string StringToBase64(std::string_view data, bool safeBase64 = true);
std::string Base64ToString(std::string_view data, bool safeBase64 = true);
std::string StringToWebSafeBase64(std::string_view data);
std::string Base64ToWebSafeBase64(std::string_view data);
std::string JsonToBase64(const engine::Dict& data);

/// 32 lower-case hexadecimal digits.
std::string MD5(std::string_view text);
/// Of what is left in the stream.
std::string MD5(std::istream& stream);
inline std::string MD5Sum(std::string_view data) {
    return MD5(data);
}
/// The first four bytes of the digest, lowest first.
int MD5HashToInt(std::string_view input);

/// "User#", the first three and the last four characters of the id. A shorter id stands whole.
std::string CreateNick(std::string_view pid);

/// From the speed meter to blocks a second, and back.
constexpr float ConvertSpeedH2M(float kmsSpeed) {
    return kmsSpeed * 4 / 120;
}
constexpr float ConvertSpeedM2H(float blockSpeed) {
    return blockSpeed * 120 * 0.25f;
}

}  // namespace Zelkin::ConvertUtil

namespace ConvertUtil {

using namespace Zelkin::ConvertUtil;

/// The cipher of request texts, as web-safe Base64.
std::string Encode(std::string_view str);
/// The result ends with the NUL characters that filled the last block.
std::string Decode(std::string_view str);

}  // namespace ConvertUtil
