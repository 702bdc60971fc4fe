/*
 * Counts and cuts UTF-8 by passing over continuation bytes, and repairs malformed text. `Repaired`
 * tests only the runs that are not ASCII, so well-formed text comes back without being rebuilt.
 */
#include "core/text/Utf8.h"

#include "engine/base/Utf8.h"

#include <algorithm>
#include <cstdint>
#include <cstring>

namespace Utf8 {
namespace {

bool IsAscii(char byte) {
    return (byte & 0x80) == 0;
}

bool Continues(char byte) {
    return (byte & 0xC0) == 0x80;
}

/// Saved games are nearly all ASCII, which goes by eight bytes at a time.
size_t SkipAscii(std::string_view text, size_t at) {
    for (std::uint64_t word; text.size() - at >= sizeof word; at += sizeof word) {
        // `memcpy` is used because the text need not be aligned for a 64-bit read. The mask shows
        // whether any of the eight bytes has its top bit set; the search after the loop finds
        // which.
        std::memcpy(&word, text.data() + at, sizeof word);
        if (word & 0x8080808080808080) break;
    }
    return std::find_if_not(text.begin() + at, text.end(), IsAscii) - text.begin();
}

}  // namespace

size_t Length(std::string_view text) {
    return text.size() - std::ranges::count_if(text, Continues);
}

size_t Offset(std::string_view text, size_t characters) {
    for (size_t at = 0; at < text.size(); ++at) {
        // The count falls only at the first byte of a character: in "aéb" index 2 gives byte 3.
        if (!Continues(text[at]) && characters-- == 0) return at;
    }
    return text.size();
}

std::string Repaired(std::string bytes) {
    for (size_t at = 0; (at = SkipAscii(bytes, at)) < bytes.size();) {
        std::string_view run(&bytes[at], std::to_address(std::find_if(bytes.begin() + at, bytes.end(), IsAscii)));
        // ASCII bytes never occur inside a longer character, so each run can be judged by itself.
        // A run that is not the same after decoding and encoding is malformed, and then the whole
        // text is rebuilt.
        if (engine::EncodeUtf8(engine::DecodeUtf8(run)) != run) return engine::EncodeUtf8(engine::DecodeUtf8(bytes));
        at += run.size();
    }
    return bytes;
}

}  // namespace Utf8
