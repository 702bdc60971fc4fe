/*
 * Converts bytes to padded Base64 with OpenSSL's block functions and back, and swaps the three
 * characters in which the web-safe form differs. `Decode` reads the standard form only, so
 * web-safe text must pass through `FromWebSafe` first.
 */
#include "core/ciphers/Base64.h"

#include "engine/base/Errors.h"
#include "engine/base/Text.h"

#include <openssl/evp.h>

#include <algorithm>

namespace Base64 {
namespace {

/// Replaces each character of `from` by the one at the same place in `to`.
std::string Replace(std::string text, std::string_view from, std::string_view to) {
    // The two sets share no character in either call, so a later pass cannot change what an
    // earlier one wrote.
    for (size_t i = 0; i < from.size(); ++i) {
        for (size_t at = 0; (at = text.find(from[i], at)) != text.npos;) text[at++] = to[i];
    }
    return text;
}

}  // namespace

void Append(std::string& text, std::string_view bytes) {
    size_t start = text.size();
    text.resize(start + (bytes.size() + 2) / 3 * 4);
    // The library also writes a NUL after the text, which lands on the string's own terminator.
    EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data() + start),
                    reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
}

std::string Encode(std::string_view bytes) {
    std::string text;
    Append(text, bytes);
    return text;
}

std::string Decode(std::string_view text) {
    text = engine::Trim(text);
    // The library takes "=" anywhere, and counts it as data.
    size_t padding = text.size() - std::min(text.find('='), text.size());
    // "Q=Q=" has its first "=" at 1, so it counts 3 as padding and is refused.
    bool wellPadded = text.size() % 4 == 0 && padding <= 2 && (padding == 0 || text.ends_with('='));

    std::string bytes(text.size() / 4 * 3, '\0');
    if (!wellPadded || EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                       reinterpret_cast<const unsigned char*>(text.data()),
                                       static_cast<int>(text.size())) != std::ssize(bytes)) {
        throw engine::FormatError("the text is not Base64");
    }
    // "QQ==" decodes to 3 bytes, 2 of them padding, so 1 stays.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string ToWebSafe(std::string text) {
    return Replace(std::move(text), "+/=", "-_,");
}

std::string FromWebSafe(std::string text) {
    return Replace(std::move(text), "-_,", "+/=");
}

}  // namespace Base64
