/*
 * Does signed arithmetic of any size on OpenSSL's BIGNUM. Each operation hands `Compute` a small
 * lambda; `Compute` allocates the result and the scratch memory, runs the lambda and wraps the
 * result in a new number. The operands are only read, so numbers that share their digits do not
 * disturb each other.
 */
#include "core/numbers/BigInteger.h"

#include "core/text/Format.h"
#include "engine/base/Errors.h"

#include <openssl/bn.h>

#include <cstdlib>

namespace Zelkin {

/// `operation(result, scratch)` is a call into the library, which answers 0 when it fails.
BigInteger BigInteger::Compute(auto operation) {
    // Both are owned before the check below, so when one allocation fails the other is still
    // freed.
    Digits result(BN_new(), BN_free);
    std::unique_ptr<BN_CTX, void (*)(BN_CTX*)> scratch(BN_CTX_new(), BN_CTX_free);
    if (!result || !scratch) throw std::bad_alloc();
    // BN_div fails for a zero divisor, which is how `/` and `%` come to throw.
    if (operation(result.get(), scratch.get()) == 0) throw std::domain_error("the operation has no result");
    return BigInteger(std::move(result));
}

BigInteger BigInteger::Parse(std::string_view text) {
    std::string_view digits = text.substr(text.starts_with('-') ? 1 : 0);
    if (digits.empty() || digits.find_first_not_of("0123456789") != digits.npos) {
        throw engine::FormatError(Format("'{0}' is no whole number", text));
    }
    // BN_dec2bn fills the number it is pointed to and allocates only for a null one. It returns
    // the count of characters read, which is above 0 after the check.
    return Compute([&](BIGNUM* result, BN_CTX*) { return BN_dec2bn(&result, std::string(text).c_str()); });
}

BigInteger BigInteger::Pow(const BigInteger& base, unsigned exponent) {
    const BigInteger power(exponent);
    return Compute([&](BIGNUM* result, BN_CTX* scratch) {
        return BN_exp(result, base.digits_.get(), power.digits_.get(), scratch);
    });
}

BigInteger BigInteger::operator+(const BigInteger& other) const {
    return Compute([&](BIGNUM* sum, BN_CTX*) { return BN_add(sum, digits_.get(), other.digits_.get()); });
}

BigInteger BigInteger::operator-(const BigInteger& other) const {
    return Compute([&](BIGNUM* difference, BN_CTX*) { return BN_sub(difference, digits_.get(), other.digits_.get()); });
}

BigInteger BigInteger::operator*(const BigInteger& other) const {
    return Compute(
        [&](BIGNUM* product, BN_CTX* scratch) { return BN_mul(product, digits_.get(), other.digits_.get(), scratch); });
}

BigInteger BigInteger::operator/(const BigInteger& other) const {
    return Compute([&](BIGNUM* quotient, BN_CTX* scratch) {
        // The fraction is dropped and the rest keeps the dividend's sign: -7 / 2 is -3, -7 % 2 is
        // -1.
        return BN_div(quotient, nullptr, digits_.get(), other.digits_.get(), scratch);
    });
}

BigInteger BigInteger::operator%(const BigInteger& other) const {
    return Compute([&](BIGNUM* rest, BN_CTX* scratch) {
        return BN_div(nullptr, rest, digits_.get(), other.digits_.get(), scratch);
    });
}

std::strong_ordering BigInteger::operator<=>(const BigInteger& other) const {
    return BN_cmp(digits_.get(), other.digits_.get()) <=> 0;
}

int BigInteger::bitLength() const {
    return BN_num_bits(digits_.get());
}

// Going through text rounds only once: 125 with the exponent -2 is read as "125E-2", which is
// 1.25.
double BigInteger::ToDouble(int exponent) const {
    // The text has no decimal mark, so the locale cannot matter.
    return std::strtod(Format("{0}E{1}", ToString(), exponent).c_str(), nullptr);
}

std::string BigInteger::ToString(std::string_view section) const {
    // OpenSSL allocated the text, so OPENSSL_free must release it; that is a macro, hence the
    // lambda.
    std::unique_ptr<char, void (*)(char*)> text(BN_bn2dec(digits_.get()), [](char* chars) { OPENSSL_free(chars); });
    if (!text) throw std::bad_alloc();
    return FormatDecimal(text.get(), section);
}

}  // namespace Zelkin
