#include "core/numbers/Base27.h"

#include "engine/base/Errors.h"
#include "engine/base/Utf8.h"

#include <fmt/core.h>

namespace Zelkin {

Base27::Base27(std::string_view chars) : chars_(engine::DecodeUtf8(chars)) {
    if (chars_.size() < 2) throw std::invalid_argument("an alphabet needs two characters at least");
}

std::string Base27::Encode(std::int64_t num) const {
    if (num < 0) throw std::out_of_range("a negative number has no digits");
    std::u32string digits;
    for (; num > 0 || digits.empty(); num /= std::ssize(chars_)) digits.insert(0, 1, chars_[num % chars_.size()]);
    return engine::EncodeUtf8(digits);
}

std::int64_t Base27::Decode(std::string_view str) const {
    std::int64_t number = 0;
    for (char32_t character : engine::DecodeUtf8(str)) {
        auto digit = static_cast<std::int64_t>(chars_.find(character));
        if (digit < 0 || number > (INT64_MAX - digit) / std::ssize(chars_)) {
            throw engine::FormatError(fmt::format("'{}' is no number in this alphabet", str));
        }
        number = number * std::ssize(chars_) + digit;
    }
    return number;
}

}  // namespace Zelkin
