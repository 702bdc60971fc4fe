/*
 * Checks a decimal number type kept as a whole mantissa `numBase` and a power of ten `numExp`.
 * Values enter as text, double or mantissa with exponent, go through arithmetic or comparison, and
 * are mostly judged by the text they write. Addition, subtraction and multiplication must be
 * exact, while division may cut digits. An undefined value comes from a zero divisor or a double
 * that is not finite, and passes through later arithmetic.
 */
#include "core/numbers/BigNumber.h"
#include "support/Testing.h"

#include <cmath>

namespace {

using Zelkin::BigNumber;

TEST(BigNumber, ReadsAndWritesDecimalTexts) {
    struct Case {
        const char *text, *written;
        int mantissa, exponent;
    };
    // Trailing zeros move out of the mantissa, so each value has one form: "-12.50" is -125 with
    // exponent -1, and "100" is 1 with exponent 2. A text without digits before its exponent reads
    // as 0 with exponent 0.
    for (const Case& each : std::vector<Case>{{"100", "100", 1, 2},
                                              {"-12.50", "-12.5", -125, -1},
                                              {"1.5E+3", "1500", 15, 2},
                                              {"0.5", ".5", 5, -1},
                                              {"-0.0500", "-.05", -5, -2},
                                              {"007.e-4", ".0007", 7, -4},
                                              {"-0e9", "0", 0, 0},
                                              {"e5", "0", 0, 0},
                                              {"-", "0", 0, 0},
                                              {".", "0", 0, 0}}) {
        const BigNumber number(each.text);
        EXPECT_EQ(number.ToString(), each.written);
        EXPECT_TRUE(number.numBase == each.mantissa && number.numExp == each.exponent) << each.text;
    }
    // An exponent needs digits of its own and must fit an int, which 3000000000 does not.
    for (const char* text :
         {"", "1e", "1e+", "1e5.5", "1e\t5", "1e+-5", "1e3000000000", "1.2.3", "1 000", "--1", "+1"}) {
        EXPECT_THAT([&] { BigNumber{text}; },
                    testing::ThrowsMessage<std::invalid_argument>("Not Valid String for BigInteger Class"))
            << text;
    }
}

TEST(BigNumber, TakesADoubleExactlyOrAsItIsWritten) {
    // With false the double's binary value is written out in full. With true it is first rounded
    // to fifteen digits, so 1180591620717411303424 becomes 118059162071741 followed by zeros.
    EXPECT_EQ(BigNumber(0.1, false).ToString(), ".1000000000000000055511151231257827021181583404541015625");
    EXPECT_EQ(BigNumber(0.1, true).ToString(), ".1");
    EXPECT_EQ(BigNumber(-0x1p70, false).ToString(), "-1180591620717411303424");
    EXPECT_EQ(BigNumber(-0x1p70, true).ToString(), "-1180591620717410000000");
    EXPECT_EQ(BigNumber(-0.0, false).ToString(), "0");
    // The powers add up to -1074 + 1023 + 51 = 0, so the product is 1 only if no conversion or
    // multiplication drops a digit.
    EXPECT_EQ((BigNumber(0x1p-1074, false) * BigNumber(0x1p1023, false) * BigNumber(0x1p51, false)).ToString(), "1");
    EXPECT_FALSE(BigNumber::IsToStringCorrect(0.1));
    EXPECT_TRUE(BigNumber::IsToStringCorrect(0.5));
}

TEST(BigNumber, LosesDigitsOnlyInADivision) {
    const BigNumber large("1e25"), small("-.001");
    EXPECT_EQ((large + small).ToString(), "9999999999999999999999999.999");
    EXPECT_EQ((small - large).ToString(), "-10000000000000000000000000.001");
    EXPECT_EQ((large * small).ToString(), "-10000000000000000000000");
    // Quotients are cut off, not rounded: 2/3 ends in 6, and halving the 25-digit number loses its
    // final .5.
    for (const auto& [left, right, quotient] : {std::tuple("1", "3", ".333333333333333333333"),
                                                {"-2", "3", "-.666666666666666666666"},
                                                {"4", "3", "1.33333333333333333333"},
                                                {"12345", "7", "1763.5714285714285714"},
                                                {"1", "12345", ".0000810044552450384771162"},
                                                {"1234567890123456789012345", "2", "617283945061728394506172"},
                                                {"10", "4", "2.5"},
                                                {"7", "-.07", "-100"},
                                                {"0", "7", "0"}}) {
        EXPECT_EQ((BigNumber(left) / BigNumber(right)).ToString(), quotient);
    }
}

TEST(BigNumber, ComparesByValue) {
    // The list rises strictly, so comparing two indexes tells what each operator must answer.
    // Writing out the extreme exponents would take two billion digits, so a comparison cannot rely
    // on that.
    const std::vector<const char*> rising{"-1e2000000000", "-30", "-5", "-4.9", "0", "1e-2000000000", "5", "30", "31"};
    for (size_t i = 0; i < rising.size(); ++i) {
        for (size_t j = 0; j < rising.size(); ++j) {
            const BigNumber a(rising[i]), b(rising[j]);
            EXPECT_THAT((std::array{(a < b), a <= b, a == b, a != b, a >= b, (a > b)}),
                        testing::ElementsAre((i < j), i <= j, i == j, i != j, i >= j, (i > j)))
                << rising[i] << " and " << rising[j];
        }
    }
    BigNumber copy("0");
    // 1000 with exponent 2 is 100000, the same value as "1E5".
    copy.CopyFrom(BigNumber(1000, 2, false));
    EXPECT_TRUE(copy.Equals(BigNumber("1E5")));
    // A plain int is not equal, even with the same value.
    EXPECT_FALSE(copy.Equals(100000));
    // Equal values must hash alike however they were built, or a hashed container would miss them.
    EXPECT_EQ(copy.GetHashCode(), BigNumber("100000").GetHashCode());
}

TEST(BigNumber, WhatIsUndefinedSpreadsAndComparesWithNothing) {
    const BigNumber one("1"), none = one / BigNumber("0");
    for (const BigNumber& each :
         {none, none + one, one - none, none * one, one / none, BigNumber(INFINITY, true), BigNumber(NAN, false)}) {
        EXPECT_TRUE(each.IsUndefined());
        EXPECT_EQ(each.ToString(), "undefined");
        // Even != is false here, unlike with a floating-point NaN, so `!(a == b)` cannot stand in
        // for `a != b`.
        EXPECT_FALSE(each == none || each != none || each != one || each < one || each <= one || one < each ||
                     one <= each);
    }
}

}  // namespace
