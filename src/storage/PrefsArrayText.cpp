#include "storage/PrefsArrayText.h"

#include "core/ciphers/Base64.h"
#include "core/text/Utf8.h"
#include "engine/base/Errors.h"

namespace Zelkin::PrefsArrayText {
namespace {

constexpr size_t WordSize = 4;
constexpr size_t FirstFlagByte = 1 + WordSize;
constexpr size_t MostMissingFlags = 1 << 16;  // beyond this it is the count that is wrong

void Demand(bool fits) {
    if (!fits) throw engine::FormatError("not a stored array");
}

void AppendWord(std::string& bytes, std::uint32_t word) {
    for (size_t i = 0; i < WordSize; ++i) bytes += static_cast<char>(word >> 8 * i);
}

std::uint32_t WordAt(std::string_view bytes, size_t place) {
    std::uint32_t word = 0;
    for (size_t i = 0; i < WordSize; ++i) word |= std::uint32_t(std::uint8_t(bytes[place + i])) << 8 * i;
    return word;
}

/// The UTF-16 units of the character that begins with this byte; 0 for a byte inside a character.
int Units(char byte) {
    return (byte & 0xC0) == 0x80 ? 0 : (byte & 0xF0) == 0xF0 ? 2 : 1;
}

/// Takes so many UTF-16 units off the front of `rest`.
std::string TakeUnits(std::string_view& rest, int units) {
    size_t size = 0;
    while (size < rest.size() && (units > 0 || Units(rest[size]) == 0)) units -= Units(rest[size++]);
    Demand(units == 0);
    std::string taken(rest.substr(0, size));
    rest.remove_prefix(size);
    return taken;
}

}  // namespace

std::string Encode(const Words& array) {
    std::string bytes(1, array.type);
    for (std::uint32_t word : array.words) AppendWord(bytes, word);
    return Base64::Encode(bytes);
}

Words DecodeWords(std::string_view text, size_t wordsPerElement) {
    std::string bytes = Base64::Decode(text);
    Demand(bytes.size() % (WordSize * wordsPerElement) == 1);
    Words array{std::uint8_t(bytes[0])};
    for (size_t place = 1; place < bytes.size(); place += WordSize) array.words.push_back(WordAt(bytes, place));
    return array;
}

std::string Encode(std::uint8_t type, const std::vector<bool>& flags) {
    std::string bytes(1, type);
    AppendWord(bytes, flags.size());
    bytes.resize(FirstFlagByte + (flags.size() + 7) / 8);
    for (size_t i = 0; i < flags.size(); ++i) bytes[FirstFlagByte + i / 8] |= flags[i] << i % 8;
    return Base64::Encode(bytes);
}

std::vector<bool> DecodeFlags(std::string_view text) {
    std::string bytes = Base64::Decode(text);
    Demand(bytes.size() >= FirstFlagByte);
    size_t count = WordAt(bytes, 1), stored = (bytes.size() - FirstFlagByte) * 8;
    Demand(count <= stored + MostMissingFlags);
    std::vector<bool> flags(count);
    for (size_t i = 0; i < std::min(count, stored); ++i) flags[i] = bytes[FirstFlagByte + i / 8] >> i % 8 & 1;
    return flags;
}

std::string Encode(std::uint8_t type, const std::vector<std::string>& texts) {
    std::string header(1, type), body;
    for (const std::string& text : texts) {
        std::string wellFormed = Utf8::Repaired(text);  // a stray byte would count towards its neighbour
        size_t units = 0;
        for (char byte : wellFormed) units += Units(byte);
        if (units > 255) throw std::length_error("a text in a stored array is longer than 255 characters");
        header += static_cast<char>(units);
        body += wellFormed;
    }
    return Base64::Encode(header) + '|' + body;
}

std::vector<std::string> DecodeTexts(std::string_view text) {
    size_t bar = text.find('|');
    Demand(bar != text.npos && bar > 3);
    std::string header = Base64::Decode(text.substr(0, bar));
    std::string_view rest = text.substr(bar + 1);
    std::vector<std::string> texts;
    for (size_t i = 1; i < header.size(); ++i) texts.push_back(TakeUnits(rest, std::uint8_t(header[i])));
    return texts;
}

}  // namespace Zelkin::PrefsArrayText
