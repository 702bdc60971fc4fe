// Positions and angles as the short texts of maps and ghost recordings: "12,0,-3.5", or ",5," with its zeros left out.
// These writers take any number of parts; the readers are in stringExtensions.h.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

namespace VectorText {

using Parts = std::initializer_list<float>;

/// Seven significant digits.
std::string Plain(Parts parts, std::string_view separator = ",");
/// At most `precision` decimals.
std::string Fixed(Parts parts, int precision, std::string_view separator = ",");
/// In thousandths, with a float's slips: 90 is written "90.00001". With `zeroIsNull` a zero is written as nothing, and
/// so is a vector of zeros.
std::string Compact(Parts parts, std::string_view separator = ",", bool zeroIsNull = true);

}  // namespace VectorText
