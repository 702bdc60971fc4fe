// Whole numbers written with the characters of any alphabet as digits.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Zelkin {

class Base27 {
public:
    /// Two characters or more; the first is the zero.
    explicit Base27(std::string_view chars);

    /// Throws `std::out_of_range` for a negative number.
    std::string Encode(std::int64_t num) const;
    /// Throws `FormatError` for a foreign character or a number that does not fit.
    std::int64_t Decode(std::string_view str) const;

private:
    std::u32string chars_;
};

}  // namespace Zelkin
