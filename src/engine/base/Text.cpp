/*
 * Formats and parses numbers independently of the locale, and cuts text into pieces. The typed
 * parsers share one template built on `std::from_chars`, which reports bad input as an empty
 * optional instead of throwing. `ClassName` builds on `Split` to turn a demangled C++ name into a
 * dotted one.
 */
#include "engine/base/Text.h"

#include <cxxabi.h>
#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <cstdlib>
#include <memory>

namespace engine {
namespace {

std::string GeneralForm(double number, int digits) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    // Negative zero compares equal to zero, so it loses its sign here.
    if (number == 0) return "0";
    // Exponent form starts once the exponent reaches `digits`: with 7, 1234567 stays as it is and
    // 10000000 becomes 1E+07.
    return fmt::format("{:.{}G}", number, digits);
}

template <class Number>
std::optional<Number> Parse(std::string_view text) {
    text = Trim(text);
    // `from_chars` accepts a minus but no plus. "+-5" keeps its plus so that it is refused rather
    // than read as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Catches empty text, overflow such as "3000000000" for an int, and leftovers such as the ".5"
    // of "1.5" read as an int.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

}  // namespace

std::string NumberText(float number) {
    return GeneralForm(number, 7);
}

std::string NumberText(double number) {
    return GeneralForm(number, 15);
}

std::optional<std::int64_t> ParseInt64(std::string_view text) {
    return Parse<std::int64_t>(text);
}

std::optional<int> ParseInt(std::string_view text) {
    return Parse<int>(text);
}

std::optional<double> ParseDouble(std::string_view text) {
    return Parse<double>(text);
}

std::optional<float> ParseFloat(std::string_view text) {
    return Parse<float>(text);
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    size_t first = text.find_first_not_of(blanks);
    if (first == text.npos) return "";
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    // An empty separator would be found at 0 forever, so it yields the whole text as one piece.
    for (size_t at; !separator.empty() && (at = text.find(separator)) != text.npos;) {
        pieces.emplace_back(text.substr(0, at));
        text.remove_prefix(at + separator.size());
    }
    pieces.emplace_back(text);
    return pieces;
}

std::string ClassName(const std::type_info& type) {
    // The demangler allocates with `malloc`, hence `free` as the deleter. It returns null on
    // failure, and then the raw name is used.
    std::unique_ptr<char, void (*)(void*)> plain(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), free);
    std::vector<std::string> scopes = Split(plain ? plain.get() : type.name(), "::");
    std::erase(scopes, "engine");
    std::erase(scopes, "(anonymous namespace)");
    return fmt::format("{}", fmt::join(scopes, "."));
}

}  // namespace engine
