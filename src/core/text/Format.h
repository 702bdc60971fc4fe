// The one formatter for formats that are only known at run time: localised texts, name patterns, numbers on screen.
//
//     Format("{0:N0} coins in {1:00}:{2:00.00}", 12500, 1, 7.5f) == "12,500 coins in 01:07.50"
//
// A placeholder is {index[,width][:section]}; a negative width pads on the right; "{{" and "}}" are braces. Nothing
// follows the machine's locale.
#pragma once

#include "core/time/DateText.h"
#include "engine/base/Enum.h"
#include "engine/base/Value.h"

#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>

/// Anything that can fill a placeholder.
class FormatArgument {
public:
    template <std::convertible_to<engine::Value> T>
    FormatArgument(const T& value) : data_(engine::Value(value)) {}
    FormatArgument(char character) : FormatArgument(std::string(1, character)) {}
    FormatArgument(DateTime date) : data_(date) {}
    template <engine::NamedEnum E>
    FormatArgument(E member) : FormatArgument(engine::EnumName(member)) {}
    template <class T>
    FormatArgument(const std::optional<T>& value) : FormatArgument(value ? FormatArgument(*value) : nullptr) {}

    /// Without a section, or with one that does not apply, the plain text form: "3", "0.1", "True", "" for nothing.
    ///
    /// Numbers know "N2" (1,234.50), "F2" (1234.50), "E3" (1.234E+003) and pictures of "0", "#", "," and "." such as
    /// "00.00". A float has seven significant digits and halves go to even. For dates see `DateText`.
    std::string Text(std::string_view section = {}) const;

private:
    std::variant<engine::Value, DateTime> data_;
};

/// A placeholder that is malformed or has no argument stays as it was written and is named in the log: a slip in a
/// translation must not take a panel down.
std::string FormatList(std::string_view format, std::span<const FormatArgument> arguments);

template <class... Args>
std::string Format(std::string_view format, const Args&... args) {
    return FormatList(format, std::array<FormatArgument, sizeof...(Args)>{FormatArgument(args)...});
}

/// One value by itself: `ToText(1200, "N0")`, `ToText(date, "yyyy-MM-dd")`.
inline std::string ToText(const FormatArgument& value, std::string_view section = {}) {
    return value.Text(section);
}

/// A section applied to a number of any length, given as decimal text ("-1234", "1.5E+07").
std::string FormatDecimal(std::string_view number, std::string_view section);
