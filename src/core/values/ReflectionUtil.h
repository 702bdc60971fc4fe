// Loose conversion of a `Value` to the type that its receiver wants. More lenient than the `As…` readers: fractions are
// rounded, halves to even, and flags and numbers stand for one another.
#pragma once

#include "core/numbers/BigInteger.h"
#include "engine/base/Text.h"
#include "engine/base/Value.h"

#include <optional>
#include <stdexcept>
#include <utility>

namespace Zelkin {

struct InvalidCastException : std::runtime_error {
    using runtime_error::runtime_error;
};

namespace ReflectionUtil {
namespace internal {

std::optional<bool> ToFlag(const engine::Value& value);
std::optional<std::int64_t> ToInteger(const engine::Value& value);
std::optional<double> ToNumber(const engine::Value& value);
std::optional<std::string> ToSuffixText(const BigInteger& value);
[[noreturn]] void FailCast(const engine::Value& value, const std::type_info& type);

}  // namespace internal

/// To a flag, a number, a text, a `List` or a `Dict`. None when the value does not read as a T or does not fit.
template <class T>
std::optional<T> TryConvertValue(const engine::Value& rawValue) {
    if (rawValue.isNull()) return std::nullopt;
    if constexpr (std::same_as<T, bool>) {
        return internal::ToFlag(rawValue);
    } else if constexpr (std::integral<T>) {
        auto number = internal::ToInteger(rawValue);
        return number && std::in_range<T>(*number) ? std::optional(static_cast<T>(*number)) : std::nullopt;
    } else if constexpr (std::floating_point<T>) {
        return internal::ToNumber(rawValue);
    } else if constexpr (std::same_as<T, std::string>) {
        return rawValue.AsText();
    } else {
        return rawValue.Is<T>() ? std::optional(std::get<T>(rawValue.data())) : std::nullopt;
    }
}

/// A big integer converts to its suffix text, "1,235M", and to nothing else.
template <class T>
std::optional<T> TryConvertValue(const std::same_as<BigInteger> auto& rawValue) {
    if constexpr (std::same_as<T, std::string>) return internal::ToSuffixText(rawValue);
    return std::nullopt;
}

/// What cannot be converted comes back as it was. Null becomes 0 or false where T is a number or a flag.
template <class T>
engine::Value ConvertValue(const engine::Value& rawValue) {
    if (std::is_arithmetic_v<T> && rawValue.isNull()) return T();
    auto converted = TryConvertValue<T>(rawValue);
    return converted ? engine::Value(*converted) : rawValue;
}

/// Null gives T's default. Throws `InvalidCastException`.
template <class T>
T GetValue(const engine::Value& rawValue) {
    if (rawValue.isNull()) return T();
    if (auto converted = TryConvertValue<T>(rawValue)) return *converted;
    internal::FailCast(rawValue, typeid(T));
}

template <class T>
T GetValue(const std::same_as<BigInteger> auto& rawValue) {
    if (auto converted = TryConvertValue<T>(rawValue)) return *converted;
    internal::FailCast(rawValue.ToString(), typeid(T));
}

}  // namespace ReflectionUtil
}  // namespace Zelkin
