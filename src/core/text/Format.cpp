/*
 * Fills run-time formats and applies number sections to decimal text. `FormatList` walks the
 * format from brace to brace and hands each placeholder to `Fill`, which picks the argument and
 * asks it for its text under the section. Dates go on to `DateText`; numbers become plain text
 * first and then pass through `FormatDecimal`, which parses them into a `Decimal`, rounds it and
 * lays it out again. Where the number cannot be parsed or the section is not known, the plain text
 * comes back.
 */
#include "core/text/Format.h"

#include "core/text/Utf8.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int MostDecimals = 99;
constexpr int WidestField = 1000;

/// A number as decimal digits, so that rounding sees what a reader of the plain text would see.
struct Decimal {
    /// None for "NaN" and the infinities.
    static std::optional<Decimal> Parse(std::string_view text) {
        Decimal number;
        number.negative = text.starts_with('-');
        if (number.negative) text.remove_prefix(1);
        if (text.empty() || text[0] < '0' || text[0] > '9') return std::nullopt;

        size_t exponent = text.find('E');
        number.digits = text.substr(0, exponent);
        size_t point = std::min(number.digits.find('.'), number.digits.size());
        number.digits.erase(point, 1);
        size_t zeros = std::min(number.digits.find_first_not_of('0'), number.digits.size());
        number.digits.erase(0, zeros);
        // The place of the dot, less the leading zeros dropped: "0.05" becomes the digits "5" with
        // point −1, and "2.5E-05" the digits "25" with point −4.
        number.point = static_cast<int>(point) - static_cast<int>(zeros);
        if (exponent != text.npos) number.point += engine::ParseInt(text.substr(exponent + 1)).value_or(0);
        return number;
    }

    // Reads as zero on both sides of the stored digits, which is what pads 5 to "05" or to "5.00".
    char Digit(int at) const { return at >= 0 && at < std::ssize(digits) ? digits[at] : '0'; }

    std::string Digits(int from, int to) const {
        std::string text;
        for (int at = from; at < to; ++at) text += Digit(at);
        return text;
    }

    /// Halves to even.
    void RoundToDigits(int kept) {
        if (kept >= std::ssize(digits)) return;
        bool isHalf = Digit(kept) == '5' && digits.find_first_not_of('0', kept + 1) == digits.npos;
        // An exact half goes up only after an odd digit: to one decimal, 1.25 gives 1.2 and 1.35
        // gives 1.4. A negative `kept` reads a zero here, so the number rounds to nothing.
        bool up = isHalf ? (Digit(kept - 1) - '0') % 2 == 1 : Digit(kept) >= '5';
        digits.resize(std::max(kept, 0));
        if (!up) return;
        while (digits.ends_with('9')) digits.pop_back();
        if (!digits.empty()) {
            ++digits.back();
        } else {
            // The carry ran through all the kept digits, or none were kept: 9.96 to one decimal
            // goes from "99" to "1" while `point` rises from 1 to 2, which reads as 10.0.
            digits = "1";
            ++point;
        }
    }

    // A number rounded away to zero loses its minus: −0.4 without decimals is "0".
    std::string sign() const { return negative && !digits.empty() ? "-" : ""; }

    bool negative = false;
    std::string digits;  // no leading zeros; empty for zero
    int point = 0;       // how many of them stand before the decimal point
};

struct Layout {
    int leastWholeDigits = 1;
    int leastDecimals = 0;
    int mostDecimals = 0;
    bool grouped = false;
};

std::string FixedText(Decimal number, Layout layout) {
    // Comes before the whole digits are counted, because a carry can add one.
    number.RoundToDigits(number.point + layout.mostDecimals);
    int wholeDigits = std::max(number.digits.empty() ? 0 : number.point, layout.leastWholeDigits);
    std::string whole = number.Digits(number.point - wholeDigits, number.point);
    // Goes from right to left, so that a comma put in does not shift the places still to come:
    // 1234567 takes one at 4 and then one at 1.
    for (int at = wholeDigits - 3; layout.grouped && at > 0; at -= 3) whole.insert(at, 1, ',');

    std::string decimals = number.Digits(number.point, number.point + layout.mostDecimals);
    while (std::ssize(decimals) > layout.leastDecimals && decimals.ends_with('0')) decimals.pop_back();
    return number.sign() + whole + (decimals.empty() ? "" : ".") + decimals;
}

std::string ScientificText(Decimal number, int decimals) {
    // Must come before the exponent is read, as a carry raises it: 9.996 with two decimals becomes
    // "1.00E+001".
    number.RoundToDigits(decimals + 1);
    int exponent = number.digits.empty() ? 0 : number.point - 1;
    number.point = 1;
    return fmt::format("{}E{:+04}", FixedText(number, {1, decimals, decimals}), exponent);
}

// "#,##0.##" asks for at least one whole digit, up to two decimals and grouping, so 1234.5 gives
// "1,234.5". A "#" before the point adds nothing.
Layout LayoutOfPicture(std::string_view picture) {
    size_t point = std::min(picture.find('.'), picture.size());
    std::string_view whole = picture.substr(0, point), decimals = picture.substr(point);
    auto count = [](std::string_view part, char mark) { return static_cast<int>(std::ranges::count(part, mark)); };
    return {count(whole, '0'), count(decimals, '0'), count(decimals, '0') + count(decimals, '#'),
            count(whole, ',') > 0};
}

/// What stands between the braces, filled in; none when it cannot be.
std::optional<std::string> Fill(std::string_view placeholder, std::span<const FormatArgument> arguments) {
    size_t colon = placeholder.find(':');
    // The section is cut off first, so that a comma in it, as in "{0:#,##0}", is not taken for the
    // start of a width.
    std::string_view head = placeholder.substr(0, colon);
    size_t comma = head.find(',');
    std::optional<int> index = engine::ParseInt(head.substr(0, comma));
    std::optional<int> width = comma == head.npos ? 0 : engine::ParseInt(head.substr(comma + 1));
    if (!index || *index < 0 || *index >= std::ssize(arguments)) return std::nullopt;
    if (!width || *width < -WidestField || *width > WidestField) return std::nullopt;

    std::string text = arguments[*index].Text(colon == placeholder.npos ? "" : placeholder.substr(colon + 1));
    if (*width == 0) return text;
    // The width counts characters, not bytes. A text wider than its field is left whole.
    std::string padding(std::max(std::abs(*width) - static_cast<int>(Utf8::Length(text)), 0), ' ');
    return *width < 0 ? text + padding : padding + text;
}

}  // namespace

std::string FormatArgument::Text(std::string_view section) const {
    if (auto* date = std::get_if<DateTime>(&data_)) {
        return DateText::Write(*date, section.empty() ? "yyyy-MM-dd HH:mm:ss" : section);
    }
    const auto& value = std::get<engine::Value>(data_);
    // Texts and booleans ignore their section.
    bool isNumber = value.Is<std::int64_t>() || value.Is<float>() || value.Is<double>();
    return isNumber ? FormatDecimal(value.AsText(), section) : value.AsText();
}

std::string FormatList(std::string_view format, std::span<const FormatArgument> arguments) {
    std::string text;
    bool sound = true;
    std::string_view rest = format;
    for (size_t brace; (brace = rest.find_first_of("{}")) != rest.npos;) {
        text += rest.substr(0, brace);
        rest.remove_prefix(brace);
        bool doubled = rest.starts_with("{{") || rest.starts_with("}}");
        size_t close = doubled || rest[0] == '}' ? rest.npos : rest.find('}');
        // A placeholder that fails gives up only its opening brace, and the search goes on right
        // behind it: in "{0{1}" the inner placeholder can still be filled.
        if (auto filled = close == rest.npos ? std::nullopt : Fill(rest.substr(1, close - 1), arguments)) {
            text += *filled;
            rest.remove_prefix(close + 1);
        } else {
            text += rest[0];
            rest.remove_prefix(doubled ? 2 : 1);
            sound &= doubled;
        }
    }
    if (!sound) engine::Log::Warn("the format '{}' cannot be filled with {} arguments", format, arguments.size());
    return text += rest;
}

std::string FormatDecimal(std::string_view number, std::string_view section) {
    std::optional<Decimal> decimal = section.empty() ? std::nullopt : Decimal::Parse(number);
    if (!decimal) return std::string(number);
    if (section.find_first_not_of("0#,.") == section.npos) return FixedText(*decimal, LayoutOfPicture(section));

    // A letter alone means two decimals: "N" turns 1234.5 into "1,234.50". Anything after the
    // letter must be a whole number from 0 to 99, or the number comes back unchanged.
    int decimals = section.size() == 1 ? 2 : engine::ParseInt(section.substr(1)).value_or(-1);
    if (decimals < 0 || decimals > MostDecimals) return std::string(number);
    if (section[0] == 'N' || section[0] == 'F') return FixedText(*decimal, {1, decimals, decimals, section[0] == 'N'});
    return section[0] == 'E' ? ScientificText(*decimal, decimals) : std::string(number);
}
