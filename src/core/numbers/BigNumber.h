// A decimal number of any size and precision: `numBase` × 10^`numExp`. Only division loses digits. What has no value
// (a division by zero, an infinite double) is "undefined", and so is all that is computed from it.
#pragma once

#include "core/numbers/BigInteger.h"

#include <any>

namespace Zelkin {

class BigNumber {
public:
    /// A quotient has at least this many significant digits; the rest is cut off.
    static constexpr int DIGITS_RESOLUTION = 20;

    BigNumber(BigInteger numBase, BigInteger numExp, bool isUndefinded);
    /// "-12.50", ".5", "1.5E+3". Throws `std::invalid_argument`.
    explicit BigNumber(std::string_view number);
    /// By way of the double's text of fifteen digits, or exactly: then 0.1 has 55 decimal places.
    BigNumber(double value, bool useDoubleToString);

    /// Whether the double's text loses nothing.
    static bool IsToStringCorrect(double value) { return BigNumber(value, false) == BigNumber(value, true); }

    bool IsUndefined() const { return isUndefinded; }
    /// Moves the zeros at the end of `numBase` into `numExp`, so that equal numbers have equal fields. Every operation
    /// does so itself.
    void Simplify();
    void CopyFrom(const BigNumber& value) { *this = value; }
    /// Never with an exponent, nor with a zero before the point: "1500", "-.05", "undefined".
    std::string ToString() const;
    bool Equals(const std::any& obj) const;
    int GetHashCode() const;

    BigNumber operator+(const BigNumber& right) const;
    BigNumber operator-(const BigNumber& right) const;
    BigNumber operator*(const BigNumber& right) const;
    BigNumber operator/(const BigNumber& right) const;

    // With an undefined number all six are false, `!=` too.
    std::partial_ordering operator<=>(const BigNumber& right) const;
    bool operator==(const BigNumber& right) const { return *this <=> right == 0; }
    bool operator!=(const BigNumber& right) const { return !isUndefinded && !right.isUndefinded && !(*this == right); }

    BigInteger numBase;
    BigInteger numExp;
    bool isUndefinded = false;
};

}  // namespace Zelkin
