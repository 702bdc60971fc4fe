/*
 * Calculates with decimal numbers kept as a whole mantissa and a power of ten, both of any size.
 * Text and doubles are first turned into these two fields; every constructor then ends in
 * `Simplify`, so each result of an operator comes out without zeros at the end of its mantissa.
 * Sums bring both mantissas to the lower exponent, and comparison falls back on a subtraction when
 * sign and size do not decide. Code that sets the public fields directly has to call `Simplify`
 * before it relies on the hash.
 */
#include "core/numbers/BigNumber.h"

#include "engine/base/Text.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Zelkin {
namespace {

BigNumber UndefinedNumber() {
    return {0, 0, true};
}

BigInteger Magnitude(const BigInteger& number) {
    return number < 0 ? -number : number;
}

int CountDigits(const BigInteger& number) {
    // The sign is not counted; zero has one digit.
    return static_cast<int>(Magnitude(number).ToString().size());
}

// Exponents may be of any size, but zeros that are really written out must be countable in an
// `int`.
int AsPlaces(const BigInteger& count) {
    const std::optional<int> places = engine::ParseInt(count.ToString());
    if (!places) throw std::overflow_error("the number has too many places to be written out");
    return *places;
}

BigInteger WithZeros(const BigInteger& number, int count) {
    // `count` must not be negative: `Pow` takes an unsigned exponent, and -1 would become a huge
    // one.
    return number * BigInteger::Pow(10, count);
}

/// The number's mantissa for an exponent that is not above its own.
BigInteger MantissaAt(const BigNumber& number, const BigInteger& exponent) {
    // 12 × 10^3 for the exponent 1 gives 1200.
    return WithZeros(number.numBase, AsPlaces(number.numExp - exponent));
}

bool IsAllDigits(std::string_view text) {
    // An empty text passes too.
    return text.find_first_not_of("0123456789") == text.npos;
}

std::optional<int> ParseExponent(std::string_view text) {
    const bool hasSign = text.starts_with('+') || text.starts_with('-');
    return IsAllDigits(text.substr(hasSign)) ? engine::ParseInt(text) : std::nullopt;
}

// "-12.50" leaves the digits "1250" with two places, so -1250 × 10^-2, which the constructor
// reduces to -125 × 10^-1.
BigNumber ParseDecimal(std::string_view text) {
    const bool isNegative = text.starts_with('-');
    const size_t e = std::min(text.find_first_of("eE"), text.size());
    const std::optional<int> exponent = e < text.size() ? ParseExponent(text.substr(e + 1)) : 0;

    std::string digits(text.substr(isNegative, e - isNegative));
    // Without a point this is the end of the digits, where `erase` removes nothing and `places`
    // becomes 0. A second point stays in and fails the digit check.
    const size_t point = std::min(digits.find('.'), digits.size());
    digits.erase(point, 1);
    if (text.empty() || !exponent || !IsAllDigits(digits)) {
        throw std::invalid_argument("Not Valid String for BigInteger Class");
    }
    const auto places = static_cast<std::int64_t>(digits.size() - point);
    return {BigInteger::Parse((isNegative ? "-0" : "0") + digits), *exponent - places, false};
}

BigNumber ConvertDouble(double value, bool useDoubleToString) {
    if (!std::isfinite(value)) return UndefinedNumber();
    if (useDoubleToString) return ParseDecimal(engine::NumberText(value));

    // The double is m × 2^k with a whole m, and 2^k is 5^−k × 10^k.
    constexpr int bits = std::numeric_limits<double>::digits;
    int k = 0;
    // `frexp` gives a fraction below 1 in size, and 53 more bits make it whole without loss. For
    // 0.5, m is 2^52 and k becomes -53; 2^52 × 5^53 × 10^-53 simplifies to 5 × 10^-1.
    const BigInteger m = static_cast<std::int64_t>(std::ldexp(std::frexp(value, &k), bits));
    k -= bits;
    return {m * BigInteger::Pow(k > 0 ? 2 : 5, std::abs(k)), std::min(k, 0), false};
}

}  // namespace

BigNumber::BigNumber(BigInteger numBase, BigInteger numExp, bool isUndefinded)
    : numBase(std::move(numBase)), numExp(std::move(numExp)), isUndefinded(isUndefinded) {
    Simplify();
}

BigNumber::BigNumber(std::string_view number) : BigNumber(ParseDecimal(number)) {}

BigNumber::BigNumber(double value, bool useDoubleToString) : BigNumber(ConvertDouble(value, useDoubleToString)) {}

void BigNumber::Simplify() {
    if (isUndefinded) return;
    // Zero gets one fixed form, and it has to leave here: stripping its only digit would hand
    // `Parse` an empty text.
    if (numBase == 0) {
        numExp = 0;
        return;
    }
    const std::string digits = numBase.ToString();
    // "1500" keeps 2 of its 4 digits, so the mantissa becomes 15 and the exponent grows by 2.
    const size_t kept = digits.find_last_not_of('0') + 1;
    numBase = BigInteger::Parse(digits.substr(0, kept));
    numExp = numExp + static_cast<std::int64_t>(digits.size() - kept);
}

std::string BigNumber::ToString() const {
    if (isUndefinded) return "undefined";
    // The fields are public and may have been changed, so a fresh copy is simplified first.
    const BigNumber simple(numBase, numExp, false);
    std::string digits = Magnitude(simple.numBase).ToString();
    const size_t places = AsPlaces(Magnitude(simple.numExp));
    if (simple.numExp >= 0) {
        digits.append(places, '0');
    } else {
        // -5 × 10^-2 pads "5" to "05", then the point goes in front: "-.05".
        if (digits.size() < places) digits.insert(0, places - digits.size(), '0');
        digits.insert(digits.size() - places, ".");
    }
    return simple.numBase < 0 ? "-" + digits : digits;
}

bool BigNumber::Equals(const std::any& obj) const {
    const auto* other = std::any_cast<BigNumber>(&obj);
    return other && *this == *other;
}

int BigNumber::GetHashCode() const {
    // Each remainder stays within ±1,000,000,006, so the sum of two and the flag still fits an
    // `int`.
    const auto hash = [](const BigInteger& part) { return static_cast<int>((part % 1'000'000'007).ToDouble()); };
    return hash(numBase) + hash(numExp) + isUndefinded;
}

// 1.5 + 20 meets at the exponent -1: 15 + 200 = 215, thus 21.5. Exponents too far apart throw
// `std::overflow_error`.
BigNumber BigNumber::operator+(const BigNumber& right) const {
    if (isUndefinded || right.isUndefinded) return UndefinedNumber();
    const BigInteger& exponent = std::min(numExp, right.numExp);
    return {MantissaAt(*this, exponent) + MantissaAt(right, exponent), exponent, false};
}

BigNumber BigNumber::operator-(const BigNumber& right) const {
    return *this + BigNumber(-right.numBase, right.numExp, right.isUndefinded);
}

BigNumber BigNumber::operator*(const BigNumber& right) const {
    if (isUndefinded || right.isUndefinded) return UndefinedNumber();
    return {numBase * right.numBase, numExp + right.numExp, false};
}

BigNumber BigNumber::operator/(const BigNumber& right) const {
    if (isUndefinded || right.isUndefinded || right.numBase == 0) return UndefinedNumber();
    const int lead = CountDigits(numBase) - CountDigits(right.numBase);
    // At equal length a smaller dividend would cost the quotient its first digit, so it gets one
    // more zero. 1 / 3 takes 21 zeros and yields 21 threes. `lead <= 0` is tested first because
    // `WithZeros` takes no negative count.
    const bool beginsWithZero = lead <= 0 && WithZeros(Magnitude(numBase), -lead) < Magnitude(right.numBase);
    const int zeros = std::max(DIGITS_RESOLUTION - lead, 0) + beginsWithZero;
    return {WithZeros(numBase, zeros) / right.numBase, numExp - zeros - right.numExp, false};
}

std::partial_ordering BigNumber::operator<=>(const BigNumber& right) const {
    if (isUndefinded || right.isUndefinded) return std::partial_ordering::unordered;
    // Signs or sizes mostly settle it, without writing out the zeros of a 1E+1000000000.
    if (numBase * right.numBase <= 0) return numBase <=> right.numBase;
    // The place of the leading digit: 950 is 95 × 10^1 with size 3, 1000 is 1 × 10^3 with size 4.
    // For negative numbers the larger size is the smaller number.
    const BigInteger size = numExp + CountDigits(numBase), rightSize = right.numExp + CountDigits(right.numBase);
    if (size != rightSize) return numBase > 0 ? size <=> rightSize : rightSize <=> size;
    return (*this - right).numBase <=> 0;
}

}  // namespace Zelkin
