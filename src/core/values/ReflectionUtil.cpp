#include "core/values/ReflectionUtil.h"

#include "core/numbers/NumericExtensions.h"

#include <fmt/core.h>

#include <cmath>

namespace Zelkin::ReflectionUtil::internal {

std::optional<bool> ToFlag(const engine::Value& value) {
    if (!value.Is<std::string>()) {
        auto number = ToNumber(value);
        return number ? std::optional(*number != 0) : std::nullopt;
    }
    std::string word(engine::Trim(value.AsText()));
    for (char& letter : word) letter |= 'a' - 'A';
    return word == "true" || word == "false" ? std::optional(word == "true") : std::nullopt;
}

std::optional<std::int64_t> ToInteger(const engine::Value& value) {
    if (value.Is<std::string>() || value.Is<std::int64_t>()) return engine::ParseInt64(value.AsText());
    auto number = ToNumber(value);
    return number && std::abs(*number) < 0x1p63 ? std::optional<std::int64_t>(std::llrint(*number)) : std::nullopt;
}

std::optional<double> ToNumber(const engine::Value& value) {
    return std::visit(
        [&]<class T>(const T& held) -> std::optional<double> {
            if constexpr (std::is_arithmetic_v<T>) return static_cast<double>(held);
            return engine::ParseDouble(value.AsText());
        },
        value.data());
}

std::optional<std::string> ToSuffixText(const BigInteger& value) {
    try {
        return NumericExtension::FormatNumber(value);
    } catch (const std::out_of_range&) {
        return std::nullopt;
    }
}

void FailCast(const engine::Value& value, const std::type_info& type) {
    throw InvalidCastException(
        fmt::format("Can't cast value '{0}' to type '{1}'", value.AsText(), engine::ClassName(type)));
}

}  // namespace Zelkin::ReflectionUtil::internal
