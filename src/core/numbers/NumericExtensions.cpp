/*
 * Formats, divides and inverts very large integers, beside a few helpers for plain ones. To
 * shorten a large amount, it reads the power of ten from the rounded scientific text, divides by
 * the nearest multiple of three at or below that power, and appends the matching suffix.
 */
#include "core/numbers/NumericExtensions.h"

#include "core/text/Format.h"
#include "engine/math/Math.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace Zelkin::NumericExtension {

float MapRange(float n, float min1, float max1, float min2, float max2) {
    return (n - min1) / (max1 - min1) * (max2 - min2) + min2;
}

int MapRange(int n, int min1, int max1, int min2, int max2) {
    return engine::RoundToInt(MapRange(float(n), float(min1), float(max1), float(min2), float(max2)));
}

int RoundTo(int n, int to) {
    if (to == 0) throw std::domain_error("nothing is a multiple of zero");
    // Widened because the lowest int % -1 would overflow. The remainder has the sign of `n`: −7 to
    // a multiple of 3 gives −6.
    return static_cast<int>(n - std::int64_t{n} % to);
}

std::string FormatNumber(int n) {
    return ToText(n, "N0");
}

std::string FormatNumber(const BigInteger& n) {
    if (n < 1'000'000) return n.ToString("N0");
    // The exponent is taken after rounding, so that 999,999,500 is "1,000B".
    std::string scientific = n.ToString("E3");
    int exponent = std::stoi(scientific.substr(scientific.find('E') + 1));
    // 12,345,678 has exponent 7, cut to 6, so 12.346 becomes "12,346M".
    std::string text = ToText(DivideAndReturnDouble(n, BigInteger::Pow(10, RoundTo(exponent, 3))), "N3");
    std::ranges::replace(text, '.', ',');
    return text + GetExponent(exponent);
}

std::string GetExponent(int exp) {
    constexpr std::array named{"", "K", "M", "B", "T"};
    constexpr int letters = 26;
    // Pairs of letters start with "aa" at 15. For 93, 31 − 5 is 26, which gives "ba".
    int paired = exp / 3 - static_cast<int>(named.size());
    if (paired < 0) return named.at(exp / 3);
    if (paired >= 3 * letters) throw std::out_of_range("the number is too large for a suffix");
    return {static_cast<char>('a' + paired / letters), static_cast<char>('a' + paired % letters)};
}

double DivideAndReturnDouble(const BigInteger& x, const BigInteger& y) {
    if (SafeCastToDouble(x) && SafeCastToDouble(y)) return x.ToDouble() / y.ToDouble();
    constexpr int doubleMaxScale = 308;
    // Scaled up first, since integer division would drop the decimals.
    double quotient = (x * BigInteger::Pow(10, doubleMaxScale) / y).ToDouble(-doubleMaxScale);
    // A quotient cut to zero has lost its sign, so the operands supply it.
    return std::copysign(quotient, x * y < 0 ? -1 : 1);
}

bool SafeCastToDouble(const BigInteger& value) {
    const BigInteger largest = BigInteger::Pow(2, 1024) - BigInteger::Pow(2, 971);
    return Between(value, -largest, largest);
}

int BitCount(const BigInteger& value) {
    if (value >= 0) return std::max(value.bitLength(), 1);
    return ((value + 1).bitLength() / 8 + 1) * 8;  // the sign is the top bit of the last byte
}

// Extended Euclid. `inverse` times the original value stays congruent to `rest`, so the result is
// an inverse only if value and mod are coprime. For 3 and 7 it ends at −2, lifted to 5.
BigInteger ModInverse(BigInteger value, const BigInteger& mod) {
    BigInteger rest = mod, inverse = 0, next = 1;
    while (value > 0) {
        // Needs the old `rest` and `value`, so it must precede the next step.
        inverse = std::exchange(next, inverse - rest / value * next);
        rest = std::exchange(value, rest % value);
    }
    inverse = inverse % mod;
    return inverse < 0 ? (inverse + mod) % mod : inverse;
}

}  // namespace Zelkin::NumericExtension
