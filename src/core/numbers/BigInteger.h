// A signed whole number of any size. Division truncates towards zero, as it does for `int`.
#pragma once

#include <compare>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

struct bignum_st;

namespace Zelkin {

class BigInteger {
public:
    BigInteger(std::int64_t number = 0) : BigInteger(Parse(std::to_string(number))) {}
    /// Decimal digits with an optional "-". Throws `FormatError`.
    static BigInteger Parse(std::string_view text);
    static BigInteger Pow(const BigInteger& base, unsigned exponent);

    BigInteger operator-() const { return BigInteger() - *this; }
    BigInteger operator+(const BigInteger& other) const;
    BigInteger operator-(const BigInteger& other) const;
    BigInteger operator*(const BigInteger& other) const;
    // These two throw `std::domain_error` for zero.
    BigInteger operator/(const BigInteger& other) const;
    BigInteger operator%(const BigInteger& other) const;

    std::strong_ordering operator<=>(const BigInteger& other) const;
    bool operator==(const BigInteger& other) const { return *this <=> other == 0; }

    /// Of the number without its sign; 0 for zero.
    int bitLength() const;
    /// The nearest double to this number × 10^`exponent`; infinite beyond the largest.
    double ToDouble(int exponent = 0) const;
    /// With a section of `Format`, such as "N0".
    std::string ToString(std::string_view section = {}) const;

private:
    using Digits = std::shared_ptr<bignum_st>;

    explicit BigInteger(Digits digits) : digits_(std::move(digits)) {}
    static BigInteger Compute(auto operation);

    Digits digits_;  // never changed, so copies share them
};

}  // namespace Zelkin
