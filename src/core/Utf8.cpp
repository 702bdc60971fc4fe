#include "core/Utf8.h"

#include <algorithm>
#include <cstdint>
#include <cstring>

namespace Utf8 {
namespace {

bool Continues(char byte) {
    return (byte & 0xC0) == 0x80;
}

/// The bytes of the first character; 0 when it is cut off, overlong, a surrogate or beyond U+10FFFF.
size_t CharacterSize(std::string_view text) {
    auto first = static_cast<unsigned char>(text[0]);
    if (first < 0x80) return 1;
    size_t size = first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
    if (first < 0xC2 || first > 0xF4 || text.size() < size) return 0;
    if (!std::ranges::all_of(text.substr(1, size - 1), Continues)) return 0;

    auto second = static_cast<unsigned char>(text[1]);
    int lowest = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
    int highest = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
    return second >= lowest && second <= highest ? size : 0;
}

/// How many bytes at the start are well formed. Saved games are nearly all ASCII, which goes by eight at a time.
size_t SoundBytes(std::string_view text) {
    size_t at = 0;
    while (at < text.size()) {
        std::uint64_t word = ~std::uint64_t{0};
        if (text.size() - at >= sizeof word) std::memcpy(&word, text.data() + at, sizeof word);
        size_t step = word & 0x8080808080808080 ? CharacterSize(text.substr(at)) : sizeof word;
        if (step == 0) break;
        at += step;
    }
    return at;
}

}  // namespace

size_t Length(std::string_view text) {
    return text.size() - std::ranges::count_if(text, Continues);
}

size_t Offset(std::string_view text, size_t characters) {
    for (size_t at = 0; at < text.size(); ++at) {
        if (!Continues(text[at]) && characters-- == 0) return at;
    }
    return text.size();
}

std::string Repaired(std::string bytes) {
    std::string repaired;
    std::string_view rest = bytes;
    for (size_t sound; (sound = SoundBytes(rest)) < rest.size(); rest.remove_prefix(sound + 1)) {
        repaired.append(rest, 0, sound).append("\uFFFD");
    }
    if (repaired.empty()) return bytes;
    return repaired += rest;
}

}  // namespace Utf8
