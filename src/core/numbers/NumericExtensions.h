// Tolerant comparison, ranges, and the texts and arithmetic of very large amounts.
#pragma once

#include "core/numbers/BigInteger.h"

#include <cmath>
#include <string>

namespace Zelkin::NumericExtension {

inline bool Tolerance(float n, float other, float tolerance) {
    return std::abs(n - other) <= tolerance;
}

inline bool SafeEquals(float a, float b, float threshold = 0.001f) {
    return Tolerance(a, b, threshold);
}

/// Both ends are included.
constexpr bool Between(auto n, auto min, auto max) {
    return min <= n && n <= max;
}

/// From the first range into the second, not clamped.
float MapRange(float n, float min1, float max1, float min2, float max2);
int MapRange(int n, int min1, int max1, int min2, int max2);

/// Towards zero, to a multiple of `to`.
int RoundTo(int n, int to);

/// "1,234".
std::string FormatNumber(int n);
/// From a million on with three decimals after a comma and a suffix: 1,234,567 is "1,235M".
std::string FormatNumber(const BigInteger& n);
/// The suffix for 10^`exp`: "", "K", "M", "B", "T", "aa" … "cz". Throws `std::out_of_range` from 249 on.
std::string GetExponent(int exp);

/// Also where x or y is too large for a double.
double DivideAndReturnDouble(const BigInteger& x, const BigInteger& y);
bool SafeCastToDouble(const BigInteger& value);
/// Up to the highest set bit of the shortest two's-complement bytes; at least 1.
int BitCount(const BigInteger& value);
/// The x in [0, mod) with value × x ≡ 1.
BigInteger ModInverse(BigInteger value, const BigInteger& mod);

}  // namespace Zelkin::NumericExtension

namespace NumericExtensions = Zelkin::NumericExtension;
