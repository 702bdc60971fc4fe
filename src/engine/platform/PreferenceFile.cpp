#include "engine/platform/PreferenceFile.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <optional>
#include <vector>

namespace engine::PreferenceFile {
namespace {

constexpr std::string_view Kinds[] = {"int", "float", "text"};  // in the order of `Entry`
constexpr std::string_view LastLine = "end\n";

// Each special character is written as a backslash and the letter in the same place.
constexpr std::string_view Specials = "\\\t\n";
constexpr std::string_view Letters = "\\tn";

void Append(std::string& text, std::string_view field) {
    for (char character : field) {
        size_t special = Specials.find(character);
        if (special != Specials.npos) text += '\\';
        text += special == Specials.npos ? character : Letters[special];
    }
}

template <class Number>
requires std::is_arithmetic_v<Number>
void Append(std::string& text, Number number) {
    fmt::format_to(std::back_inserter(text), "{}", number);  // a float with the digits that read back exactly
}

/// Takes what stands before `mark`, and the mark, off the front of `text`.
std::optional<std::string_view> TakeUpTo(char mark, std::string_view& text) {
    size_t position = text.find(mark);
    if (position == text.npos) return std::nullopt;
    std::string_view taken = text.substr(0, position);
    text.remove_prefix(position + 1);
    return taken;
}

std::optional<std::string> ParseText(std::string_view field) {
    if (field.find('\t') != field.npos) return std::nullopt;  // two lines have run together
    std::string text;
    while (auto plain = TakeUpTo('\\', field)) {
        size_t special = field.empty() ? Letters.npos : Letters.find(field.front());
        if (special == Letters.npos) return std::nullopt;
        text.append(*plain) += Specials[special];
        field.remove_prefix(1);
    }
    text += field;
    return text;
}

template <class Number>
std::optional<Entry> ParseNumber(std::string_view field) {
    Number number;
    auto [end, error] = std::from_chars(field.begin(), field.end(), number);
    if (error != std::errc() || end != field.end()) return std::nullopt;
    return number;
}

std::optional<Entry> ParseEntry(std::string_view kind, std::string_view field) {
    if (kind == Kinds[0]) return ParseNumber<int>(field);
    if (kind == Kinds[1]) return ParseNumber<float>(field);
    if (kind == Kinds[2]) return ParseText(field);
    return std::nullopt;
}

bool ParseLine(std::string_view line, Entries& entries) {
    auto kind = TakeUpTo('\t', line);
    auto keyField = TakeUpTo('\t', line);
    if (!keyField) return false;
    auto key = ParseText(*keyField);
    auto entry = ParseEntry(*kind, line);
    if (!key || !entry) return false;
    entries.emplace(std::move(*key), std::move(*entry));
    return true;
}

}  // namespace

std::string Print(const Entries& entries) {
    std::vector<std::pair<std::string_view, const Entry*>> sorted;
    for (const auto& [key, entry] : entries) sorted.emplace_back(key, &entry);
    std::ranges::sort(sorted);

    std::string text;
    for (const auto& [key, entry] : sorted) {
        text.append(Kinds[entry->index()]) += '\t';
        Append(text, key);
        text += '\t';
        std::visit([&](const auto& value) { Append(text, value); }, *entry);
        text += '\n';
    }
    return text.append(LastLine);
}

bool Parse(std::string_view text, Entries& entries) {
    entries.reserve(std::ranges::count(text, '\n'));
    bool sound = true;
    while (text != LastLine) {
        auto line = TakeUpTo('\n', text);
        if (!line) return false;
        sound &= ParseLine(*line, entries);
    }
    return sound;
}

}  // namespace engine::PreferenceFile
